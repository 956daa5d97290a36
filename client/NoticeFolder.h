#pragma once
// The folder of the file that a notice tells of.

#include <QtCore/QString>

QString FolderText(const QString& strFilePath); // short: the user's own folder reads "~"
void OpenFolderOf(const QString& strFilePath);  // in the desktop's file manager; a notice when there is none
