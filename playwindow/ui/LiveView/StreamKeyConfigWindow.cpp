#include "playwindow/ui/LiveView/StreamKeyConfigWindow.h"

#include "playwindow/common/DeviceFacts.h"
#include "playwindow/common/StreamCheck.h"
#include "ui_UiStreamKeyConfigWindow.h"

#include <KestroGUIToolkit/KestroGUIToolkit.h>
#include <Livora/Livora.h>

namespace KestroPlayWindow {

namespace {

constexpr int LONGEST_KEY = 16;
constexpr QSize FULL_FORM(260, 140); // smaller, only the button fits
constexpr QSize POPUP_SIZE(280, 160);
constexpr int POPUP_GAP = 6;

// Devices that check their streams' keys themselves.
bool ChecksStreamKey(const kestro::CameraDeviceData& device)
{
    return device.iDeviceCategory == 0 || device.iDeviceCategory == 182;
}

} // namespace

CStreamKeyConfigWindow::CStreamKeyConfigWindow(int iMargin, QWidget* pParent, bool bPopup)
    : QFrame(pParent), m_pUi(std::make_unique<Ui::UiStreamKeyConfigWindow>()), m_iMargin(iMargin)
{
    m_pUi->setupUi(this);
    m_pUi->m_pBtnOK->setVisible(!bPopup);
    m_pUi->m_pPopupBtnOK->setVisible(bPopup);
    m_pUi->m_pLineEditStreamKey->setPlaceholderText(tr("StreamKey"));
    m_pUi->m_pLineEditStreamKey->setValidator(new KestroGUIToolkit::CRegExpValidator(LONGEST_KEY, this));
    if (bPopup)
        StylePopup();
    else
        m_pUi->m_pLabelInfo->setStyleSheet("color: rgb(255, 255, 255);");

    connect(m_pUi->m_pBtnOK, &QPushButton::clicked, this, &CStreamKeyConfigWindow::OnOKBtnClicked);
    connect(m_pUi->m_pPopupBtnOK, &QPushButton::clicked, this, &CStreamKeyConfigWindow::OnOKBtnClicked);
    connect(m_pUi->m_pLineEditStreamKey, &QLineEdit::returnPressed, this,
            &CStreamKeyConfigWindow::OnOKBtnClicked);
    connect(m_pUi->m_pBtnStreamKey, &QPushButton::clicked, this,
            &CStreamKeyConfigWindow::OnStreamKeyBtnClicked);
}

CStreamKeyConfigWindow::~CStreamKeyConfigWindow() = default;

void CStreamKeyConfigWindow::StylePopup()
{
    setWindowFlags(Qt::Popup | Qt::FramelessWindowHint);
    const auto* pColors = KestroGUIToolkit::CUiSingleton<KestroGUIToolkit::CColorManager>::Instance();
    const int iSkin = KestroGUIToolkit::getSkinType();
    m_pUi->m_pPageStreamKeyWindow->setStyleSheet(
        QString("QWidget#m_pPageStreamKeyWindow{ background: %1; }").arg(pColors->getHeadBgColor(iSkin)));
    m_pUi->m_pLabelInfo->setStyleSheet(QString("color: %1").arg(pColors->getTitleTextColor(iSkin)));
}

void CStreamKeyConfigWindow::SetCamera(kestro::ICamera* pCamera)
{
    if (pCamera == m_pCamera)
        return;
    if (m_pPopupWindow)
        m_pPopupWindow->hide();
    m_pCamera = pCamera;
    m_strCameraGuid = pCamera ? pCamera->GetGuid() : std::string();
    if (pCamera)
        m_pUi->m_pLineEditStreamKey->setText(QString::fromStdString(pCamera->GetChannelData().strStreamKey));
}

void CStreamKeyConfigWindow::OnCameraRemoved(const std::string& strCameraGuid)
{
    if (m_pCamera && m_strCameraGuid == strCameraGuid)
        hide();
}

void CStreamKeyConfigWindow::setVisible(bool bVisible)
{
    if (!bVisible)
        SetCamera(nullptr);
    QFrame::setVisible(bVisible);
}

// Also when the form only goes out of sight with its cell.
void CStreamKeyConfigWindow::hideEvent(QHideEvent* pEvent)
{
    if (m_pPopupWindow)
        m_pPopupWindow->hide();
    QFrame::hideEvent(pEvent);
}

void CStreamKeyConfigWindow::AdjustPosition()
{
    if (const QWidget* pParent = parentWidget())
        setGeometry(m_iMargin, m_iMargin, pParent->width() - 2 * m_iMargin, pParent->height() - m_iMargin);
    const bool bFull = width() >= FULL_FORM.width() && height() >= FULL_FORM.height();
    m_pUi->m_pStackedWidget->setCurrentWidget(bFull ? m_pUi->m_pPageStreamKeyWindow
                                                    : m_pUi->m_pPageStreamKeyButton);
}

int CStreamKeyConfigWindow::CheckDeviceStreamKey(kestro::ICamera* pCamera) const
{
    return pCamera && IsStreamKeyRefused(*pCamera, m_pUi->m_pLineEditStreamKey->text().toStdString()) ? 1 : 0;
}

bool CStreamKeyConfigWindow::CheckNubraStreamKey(const std::string& strKey) const
{
    constexpr int LONGEST_WAIT = 2000;
    auto& data = Livora::CNubraDataMgr::Instance();
    if (!data.findTackStreamNubra(m_strNubraSession))
        return false;
    data.createOrReset(m_strNubraSession);
    if (!data.connect(m_strNubraSession, strKey, false))
        return false;
    data.wait(m_strNubraSession, LONGEST_WAIT);
    return data.isStreamKeyCorrect(m_strNubraSession);
}

bool CStreamKeyConfigWindow::IsKeyRefused(const std::string& strKey) const
{
    const kestro::CameraDeviceData device = m_pCamera->GetDeviceData();
    if (IsConsumerCloud(device)) {
        const bool bRight = m_bLiveViewMode ? CheckNubraStreamKey(strKey) : m_pCamera->CheckStreamKey(strKey);
        if (!bRight)
            return true;
    }
    return ChecksStreamKey(device) && CheckDeviceStreamKey(m_pCamera) != 0;
}

void CStreamKeyConfigWindow::OnOKBtnClicked()
{
    if (!m_pCamera)
        return;
    QLineEdit* pEdit = m_pUi->m_pLineEditStreamKey;
    const std::string strKey = pEdit->text().toStdString();
    if (IsKeyRefused(strKey)) {
        pEdit->setFocus();
        KestroGUIToolkit::CToolTip::ShowText(pEdit->mapToGlobal(QPoint(0, 0)), tr("IncorrectStreamKey"));
        return;
    }
    m_pCamera->SetStreamKey(strKey, true);
    hide();
    emit SignalStreamKeyCorrect();
}

QPoint CStreamKeyConfigWindow::PopupPosition(const QSize& size) const
{
    const QWidget* pButton = m_pUi->m_pBtnStreamKey;
    QPoint pt = pButton->mapToGlobal(QPoint(pButton->width() + POPUP_GAP, 0));
    const QRect rcWindow = window()->frameGeometry();
    if (pt.x() + size.width() + POPUP_GAP > rcWindow.right())
        pt.rx() -= size.width() + 2 * POPUP_GAP + pButton->width(); // to the button's left instead
    if (pt.y() + size.height() > rcWindow.bottom())
        pt.ry() += pButton->height() - size.height();
    return pt;
}

void CStreamKeyConfigWindow::OnStreamKeyBtnClicked()
{
    if (!m_pCamera)
        return;
    if (!m_pPopupWindow) {
        m_pPopupWindow = std::make_unique<CStreamKeyConfigWindow>(1, nullptr, true);
        connect(m_pPopupWindow.get(), &CStreamKeyConfigWindow::SignalStreamKeyCorrect, this, [this] {
            hide();
            emit SignalStreamKeyCorrect();
        });
    }
    m_pPopupWindow->m_bLiveViewMode = m_bLiveViewMode;
    m_pPopupWindow->m_strNubraSession = m_strNubraSession;
    m_pPopupWindow->SetCamera(m_pCamera);
    m_pPopupWindow->setFixedSize(POPUP_SIZE);
    m_pPopupWindow->move(PopupPosition(POPUP_SIZE));
    m_pPopupWindow->show();
    m_pPopupWindow->m_pUi->m_pLineEditStreamKey->setFocus();
}

} // namespace KestroPlayWindow
