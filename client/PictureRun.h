#pragma once
// Saves what the screen shows after some seconds, and ends the client.

#include <QtCore/QObject>

class QWidget;

class PictureRun : public QObject
{
    Q_OBJECT

public:
    PictureRun(const QString& strFile, int iSeconds, QWidget* pWindow);

private:
    void Save();

    const QString m_strFile;
    QWidget* m_pWindow;
};
