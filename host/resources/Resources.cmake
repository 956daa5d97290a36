# The client's images, animation frames, style sheets and texts, as one Qt resource file of the host library.
# images.txt says which symbol each image shows.

set(resources ${CMAKE_CURRENT_LIST_DIR})
set(generated ${CMAKE_CURRENT_BINARY_DIR}/resources)
set(qrc_files "")
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${resources}/images.txt)

function(add_resource alias file)
  set(qrc_files "${qrc_files}    <file alias=\"${alias}\">${file}</file>\n" PARENT_SCOPE)
endfunction()

# --- symbols, by their own names and under the images' paths ---

file(GLOB symbols CONFIGURE_DEPENDS ${resources}/symbols/*.svg)
foreach(file IN LISTS symbols)
  get_filename_component(name ${file} NAME)
  add_resource(Symbols/${name} ${file})
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${file})
endforeach()

# Writes a symbol in another colour or turned, and gives the new file's path.
function(change_symbol result symbol change)
  file(READ ${resources}/symbols/${symbol}.svg svg)
  if(change STREQUAL "accent")
    string(REPLACE "#d7dde5" "#4c9fff" svg "${svg}")
  elseif(change STREQUAL "faint")
    string(REPLACE "#d7dde5" "#5b6675" svg "${svg}")
  else()
    string(REPLACE "rotate(0 " "rotate(${change} " svg "${svg}")
  endif()
  file(CONFIGURE OUTPUT ${generated}/${symbol}-${change}.svg CONTENT "${svg}" @ONLY)
  set(${result} ${generated}/${symbol}-${change}.svg PARENT_SCOPE)
endfunction()

# Qt draws an image named ".png", or one that is a border, at its own size; at scale 2 it looks for "name@2x".
function(add_doubled path file)
  file(READ ${file} svg)
  string(REGEX MATCH "width=\"([0-9]+)\" height=\"([0-9]+)\"" size "${svg}")
  math(EXPR width "${CMAKE_MATCH_1} * 2")
  math(EXPR height "${CMAKE_MATCH_2} * 2")
  string(REPLACE "${size} viewBox" "width=\"${width}\" height=\"${height}\" viewBox" svg "${svg}")
  get_filename_component(name ${file} NAME)
  file(CONFIGURE OUTPUT ${generated}/doubled/${name} CONTENT "${svg}" @ONLY)
  string(REGEX REPLACE "(\\.[a-z]+)$" "@2x\\1" doubled_path ${path})
  add_resource(${doubled_path} ${generated}/doubled/${name})
  set(qrc_files "${qrc_files}" PARENT_SCOPE)
endfunction()

file(STRINGS ${resources}/images.txt lines REGEX "^[^#]")
set(folder "")
foreach(line IN LISTS lines)
  if(line MATCHES "^([^ ]+/)$")
    set(folder ${CMAKE_MATCH_1})
  elseif(line MATCHES "^([^ ]+) +([^ ]+) *([^ ]*)$")
    set(path ${folder}${CMAKE_MATCH_1})
    set(symbol ${CMAKE_MATCH_2})
    set(change "${CMAKE_MATCH_3}")
    set(file ${resources}/symbols/${symbol}.svg)
    if(NOT change STREQUAL "")
      change_symbol(file ${symbol} ${change})
    endif()
    add_resource(${path} ${file})
    if(path MATCHES "\\.png$" OR symbol STREQUAL "close")
      add_doubled(${path} ${file})
    endif()
  endif()
endforeach()

# --- animation frames: each is its template with the frame's number put in ---

function(add_frames folder template last)
  file(READ ${resources}/frames/${template}.svg svg)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${resources}/frames/${template}.svg)
  foreach(FRAME RANGE ${last})
    math(EXPR ANGLE "${FRAME} * 12")
    math(EXPR LENGTH "${FRAME} / 4")
    math(EXPR TURN "${FRAME} * 27 / 10 - 90")
    file(CONFIGURE OUTPUT ${generated}/${template}/${FRAME}.svg CONTENT "${svg}" @ONLY)
    add_resource(${folder}/${FRAME}.png ${generated}/${template}/${FRAME}.svg)
  endforeach()
  set(qrc_files "${qrc_files}" PARENT_SCOPE)
endfunction()

add_frames(monitorBtn/Images/Trailmark/monitorBtn monitor 29)
add_frames(SimilarityBg/Images/Trailmark/SimilarityBg ring 101)
add_frames(SimilarityNum/Images/Trailmark/SimilarityNum number 100)

# --- style sheets and texts ---

add_resource(Trailmark/Qss/Trailmark/Trailmark.qss ${resources}/Trailmark.qss)
add_resource(Kestro/Qss/Qss/Video.C/VideoClient.qss ${resources}/VideoClient.qss)
add_resource(client.qss ${resources}/client.qss)
add_resource(texts.tsv ${resources}/texts.tsv)

file(CONFIGURE OUTPUT ${generated}/client.qrc @ONLY
     CONTENT "<RCC>\n  <qresource prefix=\"/\">\n${qrc_files}  </qresource>\n</RCC>\n")
target_sources(host PRIVATE ${generated}/client.qrc)
