#pragma once
// Preview of an analysis task. The site has no tasks, so nothing can be set and no start succeeds.

#include "Livora/Preview.h"

namespace kestro {
class ITask;
class IAnalyzeChannel;
} // namespace kestro

namespace Livora {

class CPreviewITask : public CBasePreview
{
public:
    bool SetParam(kestro::ITask* pTask);
    bool SetParamWithAnalyzeChannel(kestro::ITask* pTask, kestro::IAnalyzeChannel* pChannel);
    kestro::ITask* GetPreviewTask() const;

private:
    std::string ElementGuid() const override { return {}; }
    std::string ElementName() const override { return {}; }
};

} // namespace Livora
