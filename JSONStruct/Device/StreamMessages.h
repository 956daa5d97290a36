#pragma once
// Live and recorded video: stream servers, sessions of a stream, the search for recordings and pictures.

#include "JSONStruct/Message.h"

namespace protocol {

// ---- Stream media servers

struct SmsAddInfo : IInboundData
{
    MESSAGE(SmsAddInfo, "smsAddInfo")
    std::string alias;
    std::vector<std::string> ipList;
    int port = 0;
};

struct SmsResult : IReturnData
{
    RECORD(SmsResult)
    std::string alias;
    std::string guid;
    std::string code;
};

struct SmsResultListData : IReturnData
{
    RECORD(SmsResultListData)
    std::vector<SmsResult> smsResultList;
};

struct SmsResponse : IReturnData
{
    RECORD(SmsResponse)
    std::string guid;
    std::string alias;
    std::string ip;
    int port = 0;
};

struct SmsResponseListData : IReturnData
{
    RECORD(SmsResponseListData)
    std::vector<SmsResponse> smsResponseList;
};

struct SmsResponseData : IReturnData
{
    RECORD(SmsResponseData)
    SmsResponse smsResponse;
};

struct SmsGuidList : IInboundData
{
    MESSAGE(SmsGuidList, "smsGuidList")
    bool Validate(std::string& error) const override;
    std::vector<std::string> guidList;
};

struct SmsModificationReq : IInboundData
{
    MESSAGE(SmsModificationReq, "smsModificationReq")
    bool Validate(std::string& error) const override;
    std::string alias;
    std::string ip;
    int port = 0;
};

// ---- Live streams

struct CorvoSMSPort : IReturnData
{
    RECORD(CorvoSMSPort)
    std::string strIP;
    int videoPort = 0;
    int videoPortVIC = 0;
    int audioPort = 0;
    int playbackPort = 0;
};

struct CorvoSMSPortData : IReturnData
{
    RECORD(CorvoSMSPortData)
    CorvoSMSPort corvoSMSPort;
};

struct CorvoPreview : IInboundData
{
    MESSAGE(CorvoPreview, "corvoPreview")
    int channel = 0;
    int linkMode = 0;
    int streamType = 0;
    std::string strIP;
    int videoPort = 0;
    bool isDailPreview = false;
};

struct CorvoVoice : IInboundData
{
    MESSAGE(CorvoVoice, "corvoVoice")
    int channel = 0;
    std::string strIP;
    int audioPort = 0;
};

struct SessionIDData : IReturnData
{
    RECORD(SessionIDData)
    int sessionID = 0;
    std::string deviceID;
};

struct PushStream : IInboundData
{
    MESSAGE(PushStream, "pushStream")
    int streamSessionID = 0;
    int streamType = 0;
};

// ---- Recorded files. Some keys begin or end with a blank

struct CorvoFindRecFileParam : IInboundData
{
    MESSAGE(CorvoFindRecFileParam, "CorvoFindRecFileParam")
    int SearchType = 0;
    int Channel = 0;
    int RecordType = 0;
    std::string StartTime;
    std::string stopTime;
    int StartIndex = 0;
    int MaxFileCountPer = 0;
    int TimeType = 0;
};

struct RecFileInfo : IReturnData
{
    RECORD(RecFileInfo)
    std::string FileName;
    std::string StartTime;
    std::string stopTime;
    int FileSize = 0;
    int FileMainType = 0;
    int FileSubType = 0;
    int FileIndex = 0;
    int TimeDiffH = 0;
    int TimeDiffM = 0;
};

struct CorvoRecFindResult : IReturnData
{
    RECORD(CorvoRecFindResult)
    std::vector<RecFileInfo> RecFileInfoList;
};

struct StreamSever : IInboundData
{
    MESSAGE(StreamSever, "StreamSever")
    std::string StreamIP;
    int StreamPlayBackPort = 0;
};

struct PlayBackbyTime : IInboundData
{
    MESSAGE(PlayBackbyTime, "PlayBackbyTime")
    std::string StartTime;
    std::string StopTime;
    int LocalOrUTC = 0;
    int DuplicateSegment = 0;
};

struct PlayBackbyName : IInboundData
{
    MESSAGE(PlayBackbyName, "PlayBackbyName")
    std::string FileName;
    int SeekType = 0;
    int FileOffset = 0;
    int FileSpan = 0;
};

struct CorvoPlayBackParam : IInboundData
{
    MESSAGE(CorvoPlayBackParam, "CorvoPlayBackParam")
    int Channel = 0;
    int PlayBackMode = 0;
    int StreamPackage = 0;
    protocol::PlayBackbyName PlayBackbyName;
    protocol::PlayBackbyTime PlayBackbyTime;
    protocol::StreamSever StreamSever;
};

struct CorvoPlayBackOperateParam : IInboundData
{
    MESSAGE(CorvoPlayBackOperateParam, "CorvoPlayBackOperateParam")
    int OperateMode = 0;
    int SessionID = 0;
};

// ---- Search in recordings and pictures

struct CMSearchProfile : IInboundData
{
    MESSAGE(CMSearchProfile, "CMSearchProfile")
    std::string searchProfile;
    std::string textSearch;
    int maxSearchTimespans = 1;
    int maxSearchTracks = 1;
    int maxSearchSources = 1;
    int maxSearchMetadatas = 1;
    int maxSearchMatchResults = 1;
    int maxSearchTimeout = 5000;
    int maxConcurrentSearches = 1;
};

struct TimeSpan : IInboundData
{
    MESSAGE(TimeSpan, "TimeSpan")
    std::string StartTime;
    std::string EndTime;
    int LaneNumber = 0;
    std::string CarType;
    std::string IllegalType;
};

struct SearchRecPicFileParam : IInboundData
{
    MESSAGE(SearchRecPicFileParam, "SearchRecPicFileParam")
    std::string SearchID;
    std::vector<int> TrackIDList;
    std::vector<TimeSpan> TimeSpanList;
    std::vector<std::string> ContentTypeList;
    std::string UploadState;
    std::string LockState;
    int MaxResults = 8;
    int searchResultPosition = 0;
    std::string Metadata;
};

struct MediaSegmentDescriptor : IInboundData
{
    MESSAGE(MediaSegmentDescriptor, "mediaSegmentDescriptor")
    std::string contenType;
    std::string codecType;
    std::string rateType;
    std::string playbackURI;
    std::string name;
    int size = 0;
};

struct MetadataMatches : IInboundData
{
    MESSAGE(MetadataMatches, "metadataMatches")
    std::string metadataDescriptor;
};

struct SearchMatchItem : IInboundData
{
    MESSAGE(SearchMatchItem, "searchMatchItem")
    std::string sourceID;
    int trackID = 0;
    TimeSpan timeSpan;
    MediaSegmentDescriptor mediaSegmentDescriptor;
    MetadataMatches metadataMatches;
};

struct CMSearchResult : IInboundData
{
    MESSAGE(CMSearchResult, "CMSearchResult")
    std::string searchID;
    std::string responseStatus;
    std::string responseStatusStrg;
    int numOfMatches = 0;
    std::vector<SearchMatchItem> matchList;
};

struct ChanStatus : IInboundData
{
    MESSAGE(ChanStatus, "ChanStatus")
    int chanNo = 0;
    std::string name;
    int enable = -1;
    bool online = false;
    bool record = false;
    int recordStatus = 0;
    bool signal = false;
    int linkNum = 0;
    int bitRate = 0;
};

struct ChanStatusList : IInboundData
{
    MESSAGE(ChanStatusList, "ChanStatusList")
    std::vector<protocol::ChanStatus> ChanStatus;
};

} // namespace protocol
