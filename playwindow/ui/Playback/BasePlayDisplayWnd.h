#pragma once
// The frame in which a playback's picture shows. It lets one draw delegate at a time work on that picture.

#include <QtCore/QPointer>
#include <QtCore/QVector>
#include <QtWidgets/QFrame>

namespace KestroPlayWindow {

class CAbstractDrawDelegate;
class CAbstractPlaybackController;
class CBasePlayWndMenu;

class CBasePlayDisplayWnd : public QFrame
{
    Q_OBJECT
public:
    explicit CBasePlayDisplayWnd(QWidget* pParent);
    ~CBasePlayDisplayWnd() override;

    // None of them is owned; the getters answer null for one that has gone.
    virtual void SetMenuManager(QObject* pMenu);
    virtual void SetPlaybackController(QObject* pController);
    CBasePlayWndMenu* GetMenuManager() const;
    QObject* GetPlaybackController() const;
    bool AddDrawDelegate(CAbstractDrawDelegate* pDelegate);

    // By CAbstractDrawDelegate::DrawType.
    CAbstractDrawDelegate* GetDrawDelegate(int iType) const;
    bool IsDrawDelegateActive(int iType) const;
    void StartDrawDelegate(int iType); // stops the others
    void StartAndRefreshDrawDelegate(int iType);
    void StopDrawDelegate(int iType);
    void ResetDrawDelegate(int iType);

    // What stands there while no picture covers it.
    void SetCaption(const QString& strCaption);
    const QString& Caption() const { return m_strCaption; }

    void SetDisplaySize(int iWidth, int iHeight);
    void GetDisplaySize(int& iWidth, int& iHeight) const;

signals:
    void SignalPlaybackDisplayWndSizeChanged();
    void SignalPlaybackSkyglassStateChanged(bool bState);

public slots:
    void OnCloseAllDraw();
    void OnResetSkyglassState(bool bState) { emit SignalPlaybackSkyglassStateChanged(bState); }
    void OnPopupMenu();

protected:
    void paintEvent(QPaintEvent* pEvent) override;

protected slots:
    void OnResetDigitalZoomState();

private slots:
    void OnSetDisplayRegion(float fLefPer, float fTopPer, float fRightPer, float fBottomPer);
    void OnDigitalZoomChanged(bool bOpened);

private:
    void Stop(CAbstractDrawDelegate* pDelegate);

    QPointer<CBasePlayWndMenu> m_pMenu;
    QPointer<CAbstractPlaybackController> m_pController;
    QVector<QPointer<CAbstractDrawDelegate>> m_vecDelegates;
    QSize m_displaySize{0, 0};
    QString m_strCaption;
};

} // namespace KestroPlayWindow
