/*
 * Shows one download and keeps its state. A report goes through Update to ShowProgress, which sets
 * bar and size, and then to SetState, which chooses text, buttons and look. That order matters,
 * for SetState reads the bar's value and m_bBegun. The buttons only emit CommandGiven, and the
 * state follows with the next report; Continue alone changes it at once.
 */
#include "DownloadRow.h"

#include "KestroGUIToolkit/Tools.h"
#include "KestroGUIToolkit/Widgets.h"

#include "site/Site.h"
#include <Fundra/WholeFile.h>

#include <QtCore/QLocale>
#include <QtCore/QVariant>
#include <QtWidgets/QHBoxLayout>
#include <QtWidgets/QLabel>
#include <QtWidgets/QProgressBar>
#include <QtWidgets/QPushButton>
#include <QtWidgets/QStyle>

namespace {

template <class Label = QLabel>
Label* NewColumn(const char* szName, QWidget* pParent)
{
    auto* pLabel = new Label(pParent);
    pLabel->setObjectName(szName);
    pLabel->setTextFormat(Qt::PlainText);
    pLabel->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred); // the columns of all rows line up
    return pLabel;
}

} // namespace

DownloadRow::DownloadRow(const protocol::ProgressD& item, QWidget* pParent)
    : QFrame(pParent), m_pProgress(new QProgressBar(this)), m_pSize(NewColumn("DownloadSize", this)),
      m_pState(NewColumn("DownloadState", this)), m_pPause(NewButton("Pause", "pause")),
      m_pContinue(NewButton("Continue", "continue")), m_pRemove(NewButton("Remove", "delete"))
{
    setObjectName("DownloadRow");
    auto* pName = NewColumn<KestroGUIToolkit::CElidedLabel>("DownloadName", this);
    pName->setText(QString::fromStdString(item.name));
    pName->setToolTip(KestroGUIToolkit::PlainToolTip(pName->text()));
    m_pProgress->setTextVisible(false);
    m_pSize->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
    m_pState->setWordWrap(true);

    auto* pButtons = new QWidget(this);
    // Two buttons of 96 and the gap of 8 make 200, and no state shows more than two. The fixed
    // width keeps the columns in line when buttons come and go.
    pButtons->setFixedWidth(200);
    auto* pButtonLayout = new QHBoxLayout(pButtons);
    pButtonLayout->setContentsMargins(0, 0, 0, 0);
    pButtonLayout->setSpacing(8);
    pButtonLayout->addStretch();
    for (QPushButton* pButton : {m_pPause, m_pContinue, m_pRemove})
        pButtonLayout->addWidget(pButton);

    auto* pLayout = new QHBoxLayout(this);
    pLayout->setContentsMargins(16, 8, 16, 8);
    pLayout->setSpacing(20);
    pLayout->addWidget(pName, 5);
    pLayout->addWidget(m_pProgress, 3);
    pLayout->addWidget(m_pSize, 1);
    pLayout->addWidget(m_pState, 4);
    pLayout->addWidget(pButtons);

    ShowProgress(item);
    SetState(State::Active);
}

QPushButton* DownloadRow::NewButton(const QString& strText, const QString& strCommand)
{
    auto* pButton = new QPushButton(strText, this);
    pButton->setObjectName(strCommand);
    pButton->setFixedWidth(96);
    pButton->setFocusPolicy(Qt::TabFocus);
    // The state must change before the command goes out, since Update ignores reports while the
    // row is not active.
    connect(pButton, &QPushButton::clicked, this, [this, strCommand] {
        if (strCommand == "continue") // no report says so
            SetState(State::Active);
        emit CommandGiven(strCommand);
    });
    return pButton;
}

// Reports that come after a download's end change nothing.
void DownloadRow::Update(const protocol::ProgressD& item)
{
    if (m_state != State::Active)
        return;
    const bool bFailed = item.updateType == "exceptionStop", bPaused = item.updateType == "manualStop";
    // What has ended early has left no file, and begins anew.
    ShowProgress(bFailed || bPaused ? protocol::ProgressD() : item);
    if (bFailed) {
        // A second code of 0 means that there is no reason to tell, and the text is then just
        // "Failed".
        const bool bReason = item.secondErrorCode != 0;
        SetState(State::Failed, bReason ? QString::fromStdString(host::Site::Instance().ErrorText(
                                              item.firstErrorCode, item.secondErrorCode))
                                        : "");
    } else if (bPaused) {
        SetState(State::Paused);
    } else {
        // Any other type, "add" too, leaves the row active and renews the percentage in its text.
        SetState(item.updateType == "autoStop" ? State::Finished : State::Active);
    }
}

void DownloadRow::ShowProgress(const protocol::ProgressD& item)
{
    // The bar ignores a value outside its range of 0 to 100 and keeps the one before.
    m_pProgress->setValue(item.progress);
    // Not every submitter knows the size.
    const auto iWritten = static_cast<qint64>(Fundra::CWholeFile::SizeSoFar(item.filePath));
    m_bBegun = iWritten > 0;
    // The reported size wins over the bytes written so far. With a fileSize of 0 and 1,500,000
    // bytes written the row shows 1.5 MB, a number that grows with the file; with neither it shows
    // a dash.
    const qint64 iBytes = item.fileSize > 0 ? item.fileSize : iWritten;
    m_pSize->setText(iBytes > 0 ? QLocale::c().formattedDataSize(iBytes, 1, QLocale::DataSizeSIFormat) : "–");
}

void DownloadRow::SetState(State state, const QString& strReason)
{
    m_state = state;
    // At 42 the text is "Downloading, 42 %". At 0 it depends on whether the file has any bytes
    // yet.
    const int iPercent = m_pProgress->value();
    // A device that does not tell the length leaves the percentage at 0.
    const QString strActive = iPercent > 0 ? QString("Downloading, %1 %").arg(iPercent)
                              : m_bBegun   ? "Downloading"
                                           : "Waiting for data";
    // Indexed by the value of State, as are the looks below: a new state needs its entry at the
    // same place in both.
    const QString astrTexts[] = {strActive, "Paused", "Finished",
                                 strReason.isEmpty() ? "Failed" : "Failed. " + strReason};
    m_pState->setText(astrTexts[static_cast<int>(state)]);
    m_pPause->setVisible(state == State::Active);
    // A failed download can be started again like a paused one; a finished one keeps only Remove.
    m_pContinue->setVisible(state == State::Paused || state == State::Failed);
    m_pRemove->setToolTip(state == State::Active     ? "Ends the download and deletes its file"
                          : state == State::Finished ? "Takes it off this list, the file stays"
                                                     : "Takes it off this list");

    for (QWidget* pWidget : std::initializer_list<QWidget*>{m_pProgress, m_pState}) {
        const char* const aszLooks[] = {"active", "paused", "finished", "failed"};
        const char* const szLook = aszLooks[static_cast<int>(state)];
        // A style sheet takes notice of a changed property only when the widget is polished again.
        // The test spares that for reports that leave the state alone; a new widget has no such
        // property yet, so its first look is always set.
        if (pWidget->property("state") != szLook) {
            pWidget->setProperty("state", szLook);
            style()->polish(pWidget);
        }
    }
}
