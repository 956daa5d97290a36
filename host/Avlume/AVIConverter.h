#pragma once
// Turns a finished recording into an AVI file that any player opens, on a thread of its own.

#include "kestro/Elements.h"
#include <Fundra/Observers.h>

#include <ctime>
#include <memory>
#include <string>

namespace Avlume {

class CFormatConvertObserver : public kestro::IBaseObserver
{
public:
    enum Kind { CONVERT_FINISHED = 1, CONVERT_FAILED = 2, CONVERT_STOPPED = 3 };

    struct Param
    {
        int iKind = 0;
        std::string strConvertedPath;
        std::string strSourcePath;
        int iValue1 = 0;
        int iValue2 = 0;
    };

    virtual void UpdateConvert(const Param& param) = 0;
};

class CFormatConverter : public Fundra::CObserverableWrap<CFormatConverter, CFormatConvertObserver>
{
public:
    CFormatConverter();
    virtual ~CFormatConverter();

    bool inputHeader(const void* pHeader, int iLength); // the header of the stream that was recorded
    bool setConvertParam(const std::string& strSourcePath, const std::string& strTargetPath);
    void setDecryptKey(const std::string& strKey);
    bool startConvert(bool bReserved); // one conversion at a time; its end is told to the observers
    void stopConvert();                // returns when the conversion has ended
    int getProgress() const;           // per cent

private:
    void Run(const std::string& strSource, const std::string& strTarget);

    struct Private;
    std::unique_ptr<Private> m_p;
};

class CAVIConverter : public CFormatConverter
{
public:
    // Kept for the caller, who reads them back when a conversion has finished.
    kestro::ICamera* m_pCamera = nullptr;
    std::string m_strPicturePath;
    std::time_t m_tBegin = -1;
    std::time_t m_tEnd = -1;
};

} // namespace Avlume

using Avlume::CFormatConvertObserver; // signals carry CFormatConvertObserver::Param under this name
