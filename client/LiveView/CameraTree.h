#pragma once
// The site's areas, cameras and microphones. A camera is dragged from here into a cell, or double-clicked;
// its icon says whether it can be steered, and whether it is offline or plays.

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

    void ShowStates();
    void AddMicrophone(const QString& strGuid);
    void RemoveMicrophone(const QString& strGuid);

    const Icons m_fixed{"camera"};
    const Icons m_steered{"dome"};
    std::set<std::string> m_setPlaying;
};

class CameraTree : public QTreeView
{
    Q_OBJECT

public:
    explicit CameraTree(QWidget* pParent = nullptr);

    void SetPlaying(const std::set<std::string>& setGuids) { m_pModel->SetPlaying(setGuids); }

    // The camera that a drag brings; empty when it brings something else.
    static std::string DraggedCamera(const QMimeData& data);

signals:
    void CameraChosen(const std::string& strGuid);
    void MicrophoneChosen(const std::string& strGuid); // to be played back

protected:
    void contextMenuEvent(QContextMenuEvent* pEvent) override;
    void startDrag(Qt::DropActions actions) override;

private:
    CameraTreeModel* m_pModel;
};
