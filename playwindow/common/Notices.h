#pragma once
// What the client tells the user about an element, and the rights that it asks for before it acts.

#include <Viewdex/Viewdex.h>

#include <QtCore/QString>

class QWidget;

namespace KestroPlayWindow {

// What failed, on which element, and why: the last error or the given one.
void ShowFailure(const kestro::IElement& element, const QString& strMessage, QWidget* pParent);
void ShowFailure(const kestro::IElement& element, const Fundra::Error::ErrorCode& error,
                 const QString& strMessage, QWidget* pParent);
// For an element that may have gone meanwhile.
void ShowFailure(const std::string& strElementName, const QString& strMessage, QWidget* pParent);
void ShowFailure(const std::string& strElementName, const Fundra::Error::ErrorCode& error,
                 const QString& strMessage, QWidget* pParent);
QString ErrorText(const Fundra::Error::ErrorCode& error);

void ShowInformation(const QString& strText, QWidget* pParent);
void ShowFileWritten(const QString& strPath, QWidget* pParent);
void ShowPictureTaken(const QString& strPath, QWidget* pParent);
void ShowInformationAndEvent(const QString& strText, QWidget* pParent); // also kept in the list of events

// Without the right the client shows its own notice.
bool HasRight(Viewdex::CPermissionManager::CameraRight right, const kestro::IElement& element,
              QWidget* pParent);
bool HasRight(Viewdex::CPermissionManager::CameraRight right, const std::string& strGuid, QWidget* pParent);

} // namespace KestroPlayWindow
