#pragma once
// A page of the client's window.

#include <QtWidgets/QWidget>

class ClientPage : public QWidget
{
    Q_OBJECT

public:
    using QWidget::QWidget;

    // The client is being left: ends whatever the page has started, its own windows too, and leaves no file
    // unfinished. The event loop still runs and all pages stand. May be called again.
    virtual void EndWork() = 0;
};
