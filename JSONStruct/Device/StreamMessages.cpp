#include "JSONStruct/Device/StreamMessages.h"

#include "JSONStruct/Fields.h"
#include "JSONStruct/Validators.h"

namespace protocol {

FIELDS(SmsAddInfo, alias, ipList, port)
FIELDS(SmsResult, alias, guid, code)
FIELDS(SmsResultListData, smsResultList)
FIELDS(SmsResponse, guid, alias, ip, port)
FIELDS(SmsResponseListData, smsResponseList)
FIELDS(SmsResponseData, smsResponse)
FIELDS(SmsGuidList, guidList)
FIELDS(SmsModificationReq, alias, ip, port)

FIELDS(CorvoSMSPort, strIP, videoPort, videoPortVIC, audioPort, playbackPort)
FIELDS(CorvoSMSPortData, corvoSMSPort)
FIELDS(CorvoPreview, channel, linkMode, streamType, strIP, videoPort, isDailPreview)
FIELDS(CorvoVoice, channel, strIP, audioPort)
FIELDS(SessionIDData, sessionID, deviceID)
FIELDS(PushStream, streamSessionID, streamType)

FIELDS(CorvoFindRecFileParam, SearchType, Channel, RecordType, StartTime, stopTime, StartIndex,
       MaxFileCountPer, TimeType)
FIELDS(RecFileInfo, (FileName, named(" FileName ")), StartTime, stopTime, FileSize, FileMainType, FileSubType,
       FileIndex, TimeDiffH, TimeDiffM)
FIELDS(CorvoRecFindResult, (RecFileInfoList, named(" RecFileInfoList")))
FIELDS(StreamSever, StreamIP, StreamPlayBackPort)
FIELDS(PlayBackbyTime, StartTime, StopTime, LocalOrUTC, DuplicateSegment)
FIELDS(PlayBackbyName, FileName, SeekType, FileOffset, FileSpan)
FIELDS(CorvoPlayBackParam, Channel, PlayBackMode, StreamPackage, PlayBackbyName, PlayBackbyTime, StreamSever)
FIELDS(CorvoPlayBackOperateParam, OperateMode, SessionID)

FIELDS(CMSearchProfile, searchProfile, textSearch, (maxSearchTimespans, fromText),
       (maxSearchTracks, fromText), (maxSearchSources, fromText), (maxSearchMetadatas, fromText),
       (maxSearchMatchResults, fromText), (maxSearchTimeout, fromText), (maxConcurrentSearches, fromText))
FIELDS(TimeSpan, StartTime, EndTime, LaneNumber, CarType, IllegalType)
FIELDS(SearchRecPicFileParam, SearchID, TrackIDList, TimeSpanList, ContentTypeList, UploadState, LockState,
       MaxResults, searchResultPosition, Metadata)
FIELDS(MediaSegmentDescriptor, contenType, codecType, rateType, playbackURI, name, (size, fromText))
FIELDS(MetadataMatches, metadataDescriptor)
FIELDS(SearchMatchItem, sourceID, (trackID, fromText), timeSpan, mediaSegmentDescriptor, metadataMatches)
FIELDS(CMSearchResult, searchID, responseStatus, responseStatusStrg, (numOfMatches, fromText), matchList)
FIELDS(ChanStatus, chanNo, name, enable, online, record, recordStatus, signal, linkNum, bitRate)
FIELDS(ChanStatusList, ChanStatus)

bool SmsGuidList::Validate(std::string& error) const
{
    return CheckListNotEmpty(error, "guidList", guidList);
}

bool SmsModificationReq::Validate(std::string& error) const
{
    return CheckAnyField(error, *this) &&
           (!foundKeys.contains("alias") || CheckMatchFormat(error, "alias", alias, "^.{1,32}$")) &&
           (!foundKeys.contains("ip") || CheckMatchFormat(error, "ip", ip, "^.{1,64}$"));
}

} // namespace protocol
