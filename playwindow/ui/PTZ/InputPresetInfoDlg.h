#pragma once
// Asks for the name of a new preset, or in a fisheye view for its number.

#include <KestroGUIToolkit/KestroGUIToolkit.h>

#include <memory>

namespace Ui {
class CInputPresetInfoClass;
}

class CInputPresetInfoDlg : public KestroGUIToolkit::CBaseDialogWithBottom
{
    Q_OBJECT
public:
    CInputPresetInfoDlg(QWidget* pParent, bool bFishEye);
    ~CInputPresetInfoDlg() override;

    void SetNameValidator(int iMaxLength);
    QString GetPresetName() const;
    virtual void SetPresetName(QString strName);
    void ProposePreset(int iPreset); // counts from 0

signals:
    // The preset counts from 0. The dialog stays open until the receiver closes it.
    void ClickedOKSig(QString strPresetName, int iPresert, QPoint Editpoint);

public slots:
    void ClickedOKBtn();

protected:
    void keyPressEvent(QKeyEvent* pEvent) override;

private:
    const std::unique_ptr<Ui::CInputPresetInfoClass> m_pUi;
};
