#pragma once
// A panel's presets, which the device, the consumer cloud or a fisheye view keeps.

#include "playwindow/ui/PTZ/Private/PTZRecords.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>

namespace KestroPlayWindow {

class CBasicPTZWnd;
class CPanelCamera;
class CPTZControl;
class CPTZSteering;

class CPresetList : public QObject
{
    Q_OBJECT
public:
    using Error = Fundra::Error::ErrorCode;

    CPresetList(CBasicPTZWnd& panel, KestroGUIToolkit::CTableWidget& table, const CPanelCamera& camera,
                CPTZSteering& steering);

    void Reset(); // before another camera or view: a name that is being typed is still the present one's
    void Read();
    void Retry();             // if the last attempt has failed
    void Update(int iNumber); // a panel of the camera has saved or cleared it, or has tried to
    void SetRowColor(int iRow, bool bSet);

    void Click(const QModelIndex& miCell, KestroGUIToolkit::CItemDataRole enumIcon);
    void BeginTyping(const QModelIndex& miName);
    void TakeTyped(const QModelIndex& miName);

    // The current row's.
    void Call();
    void SavePosition();
    void SaveName(const QString& strName, int iRowOfView); // a fisheye view's row need not be the current one
    void Clear();

    // New ones; their indexes count from 0.
    void AskForNew(bool bFishEye);
    void AddToCloud(const QString& strName, int iIndex);
    void AddToView(const QString& strName, int iIndex);

    // Of the selected fisheye view.
    const std::vector<Livora::FishEyePresetInfo>& GetOfView() const { return m_vecOfView; }
    void KeepOfView(const Livora::FishEyePresetInfo& preset);

    // Answers.
    void TakeNames(Error error, const PresetNames& pNames);
    void TakeOfView(Error error, const std::vector<Livora::FishEyePresetInfo>& vecPresets);

signals:
    void SignalCallInView(int iRow);
    void SignalSaveInView(int iIndex);
    void SignalDone(); // whoever asked for a new preset may close

private:
    bool HasDeviceNames() const;
    static QString DefaultName(int iNumber);
    QString KnownName(int iNumber) const; // empty: there is no such preset
    QStringList OtherNames(int iRow) const;
    bool IsTaken(const QString& strName, int iRow); // says so, and shows the row's own name
    bool IsRead(Error error);                       // or tells the user

    // After a change a preset without a name is grey, also where the device keeps the names.
    void ShowRow(int iRow, bool bChanged = false);
    void ShowPresets();
    void Insert(const Livora::FishEyePresetInfo& preset);

    void Save(int iRow, const QString& strName, bool bPosition);
    bool Store(int iNumber, const QString& strName, bool bPosition);
    void Rename(int iRow, const QString& strName);
    bool ClearOnCamera(int iNumber, const QString& strName);

    CBasicPTZWnd& m_panel;
    KestroGUIToolkit::CTableWidget& m_table;
    const CPanelCamera& m_camera;
    CPTZControl& m_control;
    CPTZSteering& m_steering;
    std::vector<ARVEX_DVR_PRESET_NAME> m_vecNames; // as the device keeps them
    std::vector<Livora::FishEyePresetInfo> m_vecOfView;
    bool m_bUnread = false; // the last attempt has failed
};

} // namespace KestroPlayWindow
