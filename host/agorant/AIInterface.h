#pragma once
// What a plug-in of the client's AI area is: a descriptor and a widget. The order of the operations is fixed.
// The plug-in's library exports both as C functions, getAIInterface and getAIWidget.

#include <QtCore/QString>
#include <QtWidgets/QWidget>

namespace agorant {

class IAIWidget : public QWidget
{
    Q_OBJECT

public:
    explicit IAIWidget(QWidget* pParent = nullptr) : QWidget(pParent) {}

    virtual void saveState() = 0;
    virtual void readState() = 0;
    virtual void onConfigBtnClicked() = 0;
    virtual void onMinmumBtnClicked() = 0;
    virtual void onCloseBtnClicked() = 0;
};

class IAIInterface
{
public:
    virtual ~IAIInterface() = default;

    virtual QString getObjectName() const = 0;
    virtual QString getAIName() const = 0;
    virtual QString getAIIconUrl() const = 0;
    virtual IAIWidget* getAIWidget(QWidget* pParent) = 0;
    virtual QString getAIDllName() const = 0;
};

extern "C" {
using GetAIInterface = IAIInterface* (*)();
using GetAIWidget = IAIWidget* (*)(QWidget* pParent);
}

} // namespace agorant
