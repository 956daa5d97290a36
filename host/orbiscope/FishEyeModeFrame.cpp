/*
 * Builds a pop-up with two groups of checkable buttons and passes the user's choices on. A
 * button's id is the mounting or display mode it stands for, so a click brings that number
 * straight to ChooseMount or ChooseLayout. A layout choice reads the window's state, changes it
 * and writes it back through setFisheyeState, which also checks the matching buttons. A mounting
 * choice is only signalled. The window is held weakly, so it may be destroyed before the pop-up.
 */
#include "orbiscope/FishEyeModeFrame.h"

#include "orbiscope/FisheyeWindow.h"
#include "orbiscope/Layouts.h"

#include <QtGui/QPainter>
#include <QtWidgets/QButtonGroup>
#include <QtWidgets/QGridLayout>
#include <QtWidgets/QLabel>
#include <QtWidgets/QToolButton>

#include <algorithm>

namespace orbiscope {

namespace {

constexpr int Columns = 3;
constexpr int ButtonWidth = 132;
constexpr QSize SketchSize(56, 34);

constexpr char Style[] = R"(
    #FishEyeModeFrame { background: #1b212a; border: 1px solid #344050; }
    #FishEyeModeFrame QLabel { color: #8b97a7; background: none; }
    #FishEyeModeFrame QToolButton { color: #d7dde5; background: none; border: 1px solid transparent;
                                    border-radius: 4px; padding: 3px; font-size: 12px; }
    #FishEyeModeFrame QToolButton:hover { background: #263040; }
    #FishEyeModeFrame QToolButton:checked { background: #1f3450; border-color: #4c9fff; })";

QIcon Sketch(const Layout& layout)
{
    constexpr int scale = 2; // sharp on fine screens too
    QPixmap sketch(SketchSize * scale);
    sketch.fill(Qt::transparent);
    QPainter painter(&sketch);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    for (int i = 0; i < layout.ViewCount(); ++i) {
        // One sketch pixel, two in the pixmap, comes off each side, so that views lying side by
        // side stay apart.
        const QRectF place = layout.Place(i, sketch.rect()).adjusted(scale, scale, -scale, -scale);
        painter.setBrush(layout.KindOf(i) == ViewKind::Ptz ? QColor(0x8b97a7) : QColor(0x4c9fff));
        if (layout.KindOf(i) == ViewKind::Circle)
            painter.drawEllipse(place.center(), place.height() / 2, place.height() / 2);
        else
            painter.drawRect(place);
    }
    return sketch;
}

QToolButton* NewButton(QButtonGroup* pGroup, int iId, const QString& strText)
{
    // Without a parent for now: the frame takes it over once its row or grid joins the column, and
    // the group only tracks its id.
    auto* button = new QToolButton;
    button->setText(strText);
    button->setCheckable(true);
    button->setFixedWidth(ButtonWidth);
    pGroup->addButton(button, iId);
    return button;
}

} // namespace

FishEyeModeFrame::FishEyeModeFrame(const QString& /*strLayoutFile*/, Orbiscope* pWindow,
                                   const std::vector<QWidget*>& vecViews, QWidget* pParent)
    : QFrame(pParent, Qt::Popup), m_pWindow(pWindow), m_vecViews(vecViews), m_pMounts(new QButtonGroup(this)),
      m_pLayouts(new QButtonGroup(this))
{
    // The selectors in Style name this object; without the name none of its rules would match.
    setObjectName("FishEyeModeFrame");
    setStyleSheet(Style);
    setAttribute(Qt::WA_NoMousePropagation);
    auto* column = new QVBoxLayout(this);
    column->setContentsMargins(12, 12, 12, 12);
    column->addWidget(new QLabel(tr("MountingType")));
    column->addLayout(NewMountButtons());
    column->addStretch();
    column->addWidget(new QLabel(tr("ExpandingMode")));
    column->addLayout(NewLayoutButtons());
    connect(m_pMounts, &QButtonGroup::idClicked, this, &FishEyeModeFrame::ChooseMount);
    connect(m_pLayouts, &QButtonGroup::idClicked, this, &FishEyeModeFrame::ChooseLayout);
}

QLayout* FishEyeModeFrame::NewMountButtons()
{
    auto* row = new QHBoxLayout;
    row->setSpacing(4);
    row->addWidget(NewButton(m_pMounts, MountType::Wall, tr("WallMounting")));
    row->addWidget(NewButton(m_pMounts, MountType::Ceiling, tr("CeilingMounting")));
    row->addWidget(NewButton(m_pMounts, MountType::Floor, tr("FloorMounting")));
    return row;
}

QLayout* FishEyeModeFrame::NewLayoutButtons()
{
    auto* grid = new QGridLayout;
    grid->setSpacing(4);
    for (const Layout& layout : Layouts()) {
        QToolButton* const button =
            NewButton(m_pLayouts, layout.iDisplayMode,
                      tr(layout.szName).replace("%1", QString::number(layout.PtzCount())));
        button->setIcon(Sketch(layout));
        button->setIconSize(SketchSize);
        button->setToolButtonStyle(Qt::ToolButtonTextUnderIcon);
        // count() is read before the button goes in, so the fifth, at count 4, lands in row 1,
        // column 1.
        grid->addWidget(button, grid->count() / Columns, grid->count() % Columns);
    }
    return grid;
}

void FishEyeModeFrame::getFisheyeState(FisheyeStateInfo& state) const
{
    if (m_pWindow)
        m_pWindow->getState(state);
}

void FishEyeModeFrame::setFisheyeState(const FisheyeStateInfo& state)
{
    if (m_pWindow)
        m_pWindow->setState(state);
    // The window also resolves the number through FindLayout, so the checked button matches the
    // layout on show. setChecked does not raise idClicked, so this does not lead back into
    // ChooseLayout.
    m_pLayouts->button(FindLayout(state.iDisplayMode).iDisplayMode)->setChecked(true);
    if (QAbstractButton* const mount = m_pMounts->button(state.enumMount))
        mount->setChecked(true);
}

void FishEyeModeFrame::ChooseLayout(int iDisplayMode)
{
    FisheyeStateInfo state;
    getFisheyeState(state);
    // Positions belong to the old layout. The window accepts a list that is as long as the layout
    // has views, so a new layout with the same count would take them over; an empty list makes it
    // choose first positions. Picking the same mode again keeps them.
    if (std::exchange(state.iDisplayMode, iDisplayMode) != iDisplayMode)
        state.vecViews.clear();
    setFisheyeState(state);
    emit signalExpandModeTriggered();
}

void FishEyeModeFrame::ChooseMount(int iMount)
{
    FisheyeStateInfo state;
    getFisheyeState(state);
    if (iMount != state.enumMount)
        emit signalMountChanged(MountType::Type(iMount));
}

void FishEyeModeFrame::onMaximized(QWidget* pView)
{
    // A view of another window is ignored, since showAlone would hide all of this window's views
    // for it.
    if (m_pWindow && std::ranges::find(m_vecViews, pView) != m_vecViews.end())
        m_pWindow->showAlone(pView);
}

void FishEyeModeFrame::onNormal()
{
    if (m_pWindow)
        m_pWindow->showAlone(nullptr);
}

} // namespace orbiscope
