#pragma once
// Picks a day and a time of that day. It begins with the present and keeps what was picked.

#include <QtWidgets/QWidget>

class QCalendarWidget;
class QPushButton;
class QTimeEdit;

namespace KestroGUIToolkit {

class CCalendarTimeWidget : public QWidget
{
    Q_OBJECT
public:
    explicit CCalendarTimeWidget(QWidget* pParent = nullptr, Qt::WindowFlags flags = {});

    void GetDateTime(QDateTime& dtPicked) const;

    void setVisible(bool bVisible) override;

signals:
    void SignalClickedConfirmBtn();

private:
    void Build();
    bool focusNextPrevChild(bool bNext) override;

    QCalendarWidget* m_pCalendar = nullptr; // costly: made when it is first shown
    QTimeEdit* m_pTime = nullptr;
    QPushButton* m_pConfirm = nullptr;
};

} // namespace KestroGUIToolkit
