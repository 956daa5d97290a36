#pragma once
// Preview of an analysis task: the pictures of its camera, under the task's name and GUID.

#include "Livora/Preview.h"

namespace Livora {

class CPreviewITask : public CBasePreview
{
public:
    // The task must live until another one, or none, is set.
    void SetParam(kestro::ITask* pTask) { m_pTask = pTask; }
    void SetParamWithAnalyzeChannel(kestro::ITask* pTask, kestro::IAnalyzeChannel*) { SetParam(pTask); }
    kestro::ITask* GetPreviewTask() const { return m_pTask; }

private:
    std::string ElementGuid() const override { return m_pTask ? m_pTask->GetGuid() : std::string(); }
    std::string ElementName() const override { return m_pTask ? m_pTask->GetDisplayName() : std::string(); }

    kestro::ITask* m_pTask = nullptr;
};

} // namespace Livora
