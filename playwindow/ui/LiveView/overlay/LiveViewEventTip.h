#pragma once
// The message that lies over a cell's whole picture while there is something to say: a sign and a short text.

#include <QtWidgets/QFrame>

#include <memory>

namespace Ui {
class LiveViewEventTip;
}

class CLiveViewEventTip : public QFrame
{
    Q_OBJECT
public:
    explicit CLiveViewEventTip(QWidget* pParent);
    ~CLiveViewEventTip() override;

    // The caller shows the tip.
    void SetTipText(const QString& strText);
    void SetTipPixmap(const QPixmap& pixmap);
    void ClearTip();
    // After the parent has changed its size.
    void UpdateTip();
    bool IsEmpty() const { return m_strText.isEmpty(); }

protected:
    bool event(QEvent* pEvent) override;

private:
    std::unique_ptr<Ui::LiveViewEventTip> m_pUi;
    QString m_strText;
};
