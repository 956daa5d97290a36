#pragma once
// The popup in which the user renames, removes and locates the tags of the camera that is played back.

#include <KestroGUIToolkit/Dialogs.h>

#include <ctime>
#include <memory>
#include <string>

namespace Ui {
class CPlaybackEditTagClass;
}

namespace KestroPlayWindow {

class CEditTagFileModel;

class CPlaybackEditTag : public KestroGUIToolkit::CBaseDialogWithBottom
{
    Q_OBJECT
public:
    CPlaybackEditTag(QObject* pTagSearchController, QWidget* pParent);
    ~CPlaybackEditTag() override;

signals:
    void SignalSetPlaybackTime(time_t tmTime);

private slots:
    void OnClickAction(const QModelIndex& miIndex);
    void OnModifyName(const QString& strTagTime, const QString& strTagName);
    void OnUpdateTitle();

private:
    void AskForName(const QModelIndex& miIndex);
    void Announce(bool bDone, const QString& strDone, const QString& strFailed);

    const std::unique_ptr<Ui::CPlaybackEditTagClass> m_pUi;
    QPointer<QObject> m_pTagSearchController;
    CEditTagFileModel* m_pModel = nullptr;
    std::string m_strCameraName; // the last one known
};

} // namespace KestroPlayWindow
