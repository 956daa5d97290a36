#pragma once
// The site's areas, cameras, microphones and tasks. A camera or task is dragged from here into a cell, or
// double-clicked; a camera's icon says whether it can be steered, and whether it is offline or plays.

#include "Viewdex/LogicModel.h"

#include <QtGui/QIcon>
#include <QtWidgets/QTreeView>

#include <set>
#include <string>

class QMimeData;

class CameraTreeModel : public Viewdex::CLogicModel
{
    Q_OBJECT

public:
    explicit CameraTreeModel(QObject* pParent);

    void SetPlaying(std::set<std::string> setGuids);
    QVariant data(const QModelIndex& index, int iRole) const override;

private:
    struct Icons
    {
        explicit Icons(const QString& strSymbol);
        QIcon idle, playing, offline;
    };

    void ShowState(const QModelIndex& camera);
    void AddTask(const QString& strGuid);
    void AddMicrophone(const QString& strGuid);
    void RemoveElement(const QString& strGuid);

    const Icons m_fixed{"camera"};
    const Icons m_steered{"dome"};
    std::set<std::string> m_setPlaying;
    QPersistentModelIndex m_tasks; // their heading, while there are any
};

class CameraTree : public QTreeView
{
    Q_OBJECT

public:
    explicit CameraTree(QWidget* pParent = nullptr);

    void SetPlaying(const std::set<std::string>& setGuids) { m_pModel->SetPlaying(setGuids); }

    // The camera, task or analysis channel that a drag brings; empty when it brings something else.
    static std::string DraggedCamera(const QMimeData& data);

signals:
    void CameraChosen(const std::string& strGuid);            // or a task, or its channel
    void DoorStationChosen(const std::string& strCameraGuid); // to be played back
    void OwnWindowChosen(const std::string& strGuid);         // of a microphone
    void MicrophoneChosen(const std::string& strGuid);        // to be played back

protected:
    void contextMenuEvent(QContextMenuEvent* pEvent) override;
    void startDrag(Qt::DropActions actions) override;

private:
    CameraTreeModel* m_pModel;
};
