#pragma once
// The pop-up in which the user types a licence plate.

#include <QtWidgets/QWidget>

#include <memory>

namespace Ui {
class AddPlate;
}

namespace Trailmark {

class AddPlate : public QWidget
{
    Q_OBJECT
public:
    explicit AddPlate(QWidget* pParent);
    ~AddPlate() override;

signals:
    void sigAddPlate(const QString& strPlate); // never empty

protected:
    void showEvent(QShowEvent* pEvent) override;

private slots:
    void onBtnSave();

private:
    const std::unique_ptr<Ui::AddPlate> m_ui;
};

} // namespace Trailmark
