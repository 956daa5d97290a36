#pragma once
// Asks for the name of a tag on a recording.

#include "KestroGUIToolkit/Dialogs.h"

namespace KestroGUIToolkit {

class CTagEditDialog : public CBaseDialogWithBottom
{
    Q_OBJECT
public:
    explicit CTagEditDialog(QWidget* pParent = nullptr);

    void SetTagTime(const QString& strTime) { m_pTime->setText(strTime); }
    void SetInputText(const QString& strName);

signals:
    // The user confirmed a name that is not empty.
    void SignalSaveInput(const QString& strTagTime, const QString& strTagName);

private:
    QLabel* m_pTime;
    QLineEdit* m_pName;
};

} // namespace KestroGUIToolkit
