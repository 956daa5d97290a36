/*
 * Takes one licence plate from the user in a frameless pop-up. The save button, Return and the
 * keypad's Enter all lead to onBtnSave, which tidies the text, emits it and closes the pop-up.
 */
#include "Trailmark/ui/Setup/AddPlate.h"

#include "Trailmark/ui/Notice.h"
#include "ui_AddPlate.h"

#include <hubcore/hubcore.h>
#include <mindware/mindware.h>

namespace Trailmark {

namespace {

int PlateValidatorKind()
{
    constexpr int chinese = 1;
    return Fundra::CSingleton<hubcore::CConfigMgr>::Instance().iLanguage == chinese ? 8 : 14;
}

} // namespace

AddPlate::AddPlate(QWidget* pParent)
    : QWidget(pParent, Qt::Popup | Qt::FramelessWindowHint), m_ui(std::make_unique<Ui::AddPlate>())
{
    m_ui->setupUi(this);
    setAttribute(Qt::WA_TranslucentBackground);
    setFixedSize(308, 160);
    m_ui->lineEdit->setPlaceholderText(tr("LicensePlateNumber"));
    m_ui->lineEdit->setMaxLength(16); // what is pasted beyond is cut before the user's eyes
    m_ui->lineEdit->setValidator(new mindware::ARegExpValidator(PlateValidatorKind(), this));
    m_ui->btnSave->setShortcut(Qt::Key_Return);
    connect(m_ui->btnSave, &QPushButton::clicked, this, &AddPlate::onBtnSave);
    connect(m_ui->lineEdit, &QLineEdit::returnPressed, this, &AddPlate::onBtnSave); // the keypad's Enter
}

AddPlate::~AddPlate() = default;

// Runs at each showing, so the user can type at once without clicking into the field.
void AddPlate::showEvent(QShowEvent* pEvent)
{
    QWidget::showEvent(pEvent);
    activateWindow();
    m_ui->lineEdit->setFocus();
}

void AddPlate::onBtnSave()
{
    // Outer blanks go and inner runs shrink to one, so "  AB   12 " becomes "AB 12". Blanks alone
    // count as empty: a notice appears and the pop-up stays open.
    const QString strPlate = m_ui->lineEdit->text().simplified();
    if (strPlate.isEmpty()) {
        ShowNotice(tr("TheLicensePlateNumberIsEmpty"), parentWidget());
        return;
    }
    emit sigAddPlate(strPlate);
    close();
}

} // namespace Trailmark
