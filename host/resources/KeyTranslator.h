#pragma once
// The client's English: the modules' texts are keys such as "StopLiveView". A table gives those that need
// words of their own, the rest is split at its capitals.

#include <QtCore/QHash>
#include <QtCore/QTranslator>

namespace host {

class KeyTranslator : public QTranslator
{
public:
    explicit KeyTranslator(QObject* pParent = nullptr);

    bool isEmpty() const override { return false; }
    QString translate(const char* szContext, const char* szKey, const char* szDisambiguation,
                      int iCount) const override;

    // "OpenPTZControl" becomes "Open PTZ control"; a text with blanks is no key and stays.
    static QString SplitKey(const QString& strKey);

private:
    QHash<QString, QString> m_hashTexts; // by context, tab, key
};

} // namespace host
