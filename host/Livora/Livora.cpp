#include "Livora/Livora.h"

#include "Livora/Files.h"

#include <Fundra/Error.h>

#include <QCryptographicHash>

namespace Livora {

namespace {

bool NotOffered()
{
    Fundra::Error::SetLastError(50, 23);
    return false;
}

} // namespace

void InitLivora(kestro::IAbstractSMSManager*, kestro::ILocalDataManager* pLocalDataManager)
{
    UseLocalData(pLocalDataManager);
}

void UninitLivora()
{
    UseLocalData(nullptr);
}

int SHAEncrypt(TargeInfo& target, const SourceInfo& source, int iMode)
{
    if (iMode != 1 || source.strText.empty())
        return 0;
    const QByteArray text = QByteArray::fromStdString(source.strText);
    target.strText = QCryptographicHash::hash(text, QCryptographicHash::Sha256).toHex().toStdString();
    return 1;
}

bool CPreviewITask::SetParam(kestro::ITask* pTask)
{
    return !pTask || NotOffered();
}

bool CPreviewITask::SetParamWithAnalyzeChannel(kestro::ITask* pTask, kestro::IAnalyzeChannel* pChannel)
{
    return (!pTask && !pChannel) || NotOffered();
}

kestro::ITask* CPreviewITask::GetPreviewTask() const
{
    return nullptr;
}

bool CNubraDataMgr::findTackStreamNubra(const std::string&)
{
    return false;
}

bool CNubraDataMgr::createOrReset(const std::string&)
{
    return NotOffered();
}

bool CNubraDataMgr::connect(const std::string&, const std::string&, bool)
{
    return NotOffered();
}

bool CNubraDataMgr::wait(const std::string&, int)
{
    return NotOffered();
}

bool CNubraDataMgr::isStreamKeyCorrect(const std::string&)
{
    return false;
}

} // namespace Livora
