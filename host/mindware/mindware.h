#pragma once
// What the client's analytics modules share: saved settings, their validator and colours, two widgets.

#include "KestroGUIToolkit/Singletons.h"

#include <QtCore/QVector>
#include <QtGui/QColor>
#include <QtGui/QPixmap>
#include <QtGui/QValidator>
#include <QtWidgets/QPushButton>

#include <map>
#include <string>

class QTimer;

namespace mindware {

struct CClientConfig
{
    std::string strValue;
};

// Texts by number that outlive the program: kept in memory until a file is named.
class CClientConfigManager : public QObject
{
    Q_OBJECT
public:
    // Null when nothing was ever saved under the key. The record stays valid and follows later saves.
    CClientConfig* GetClientConfig(int iKey);
    // Without the flag the value holds until the program ends. In the file only this value changes, so that
    // several clients can share it. False: the file stays as it was, and the user has been told.
    bool SaveConfigXml(int iKey, const std::string& strValue, bool bToFile);

    // Reads the file; an empty path keeps everything in memory and forgets what is there. A file that cannot
    // be read to its end is kept under another name, and what stood before the fault takes its place.
    void SetFile(const QString& strPath);
    bool WasFileThere() const { return m_bFileWasThere; }
    bool IsSaved() const { return m_strFile.isEmpty() || m_mapUnsaved.empty(); }

signals:
    void SignalChanged();

private:
    using Values = std::map<int, std::string>;

    bool Read(Values& mapValues) const;
    Values ChangedFile() const;
    void KeepDamagedFile();
    bool Write();

    QString m_strFile;
    bool m_bFileWasThere = false;
    bool m_bWriteFailed = false;
    std::map<int, CClientConfig> m_mapConfigs;
    Values m_mapSaved;   // as this client last read or wrote them; another one may have changed the file
    Values m_mapUnsaved; // what it has changed since
};

// A checkable button that plays numbered pictures while it is checked; otherwise it warns that its work is
// off. Both fill the inside of its layout's margins. Its tip names the work, and it adds what a click does.
class MovieBtn : public QPushButton
{
    Q_OBJECT
public:
    explicit MovieBtn(QWidget* pParent = nullptr);

    // Frames are the files first.png to last.png of the folder.
    void setMovieImg(const QString& strFolder, int iFirst, int iLast);

protected:
    bool event(QEvent* pEvent) override;
    void paintEvent(QPaintEvent* pEvent) override;

private:
    QTimer* m_pTimer;
    QVector<QPixmap> m_vecFrames;
    int m_iFrame = 0;
};

// Tells that its size has changed.
class MwResizeWidget : public QWidget
{
    Q_OBJECT
public:
    using QWidget::QWidget;

signals:
    void SignalResizeEvent();

protected:
    void resizeEvent(QResizeEvent* pEvent) override;
};

// Kinds 8 and 14 are licence plates: the letters and digits of any language, blank and hyphen. Any other sign
// becomes a blank, for pasted text brings some.
class ARegExpValidator : public QValidator
{
    Q_OBJECT
public:
    explicit ARegExpValidator(int iKind, QObject* pParent = nullptr);

    State validate(QString& strInput, int& iCursor) const override;
};

class CAIColorManager
{
public:
    // The colour of a row that holds the searched text.
    QColor getFilterTextClr() const;
};

} // namespace mindware
