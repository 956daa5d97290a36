#pragma once
// The site's areas and cameras: finds those of a device, and those that the user has ticked.

#include <Viewdex/Viewdex.h>

#include <QtGui/QIcon>

namespace Trailmark {

class CameraModel : public Viewdex::CLogicModel
{
    Q_OBJECT
public:
    // With decoration every camera row has a play button.
    CameraModel(QObject* pParent, bool bDecoration);
    void Init(); // header and play buttons; the constructor has done it

    QVariant data(const QModelIndex& index, int iRole) const override;

    // The cameras that a card shows of a device: the first one, and the next that is another camera.
    std::vector<std::string> findLinkedCameras(const std::string& strDeviceId) const;

    // Empty for a row of another kind.
    std::string GetElementIdByIndex(const QModelIndex& index) const;
    std::string GetAreaIdByIndex(const QModelIndex& index) const;

    QVector<std::string> GetCheckedElementIds(const QModelIndex& parent) const;
    bool GetCheckedAreaIds(QVector<std::string>& vecAreaIds) const;
    QVector<std::shared_ptr<kestro::IElement>> GetCheckedElements() const;
    QVector<std::shared_ptr<kestro::IElement>> GetCheckedElementsByAreaId(const std::string& strAreaId) const;
    std::string GetCheckedNameById(const std::string& strId) const;

    QIcon GetCameraIcon(bool bOnline, bool bDeviceOnline, bool bPlaying) const;
    void UpdateCameraIcon(const QModelIndex& index, bool bPlaying);
    void SetHeaderRoleValue(int iValue);

private slots:
    void OnGroupRowsAdd(const QModelIndex& parent, int iStart, int iEnd);
    void OnGroupRowsAddDelay(const QModelIndex& parent, int iStart, int iEnd);

private:
    void AddPlayButton(const QModelIndex& index, const QString& strTip);

    const bool m_bDecoration;
};

} // namespace Trailmark
