# Makes the pictures, sounds, fonts and layouts that the programs read, in the folder `assets` beside the programs.
set(ASSETS_OUT ${CMAKE_BINARY_DIR}/assets)

# The first python3 on the path may be one without the two packages.
foreach(CANDIDATE /usr/bin/python3 python3)
  execute_process(COMMAND ${CANDIDATE} -c "import PIL, numpy" RESULT_VARIABLE LACKING OUTPUT_QUIET ERROR_QUIET)
  if(LACKING EQUAL 0)
    set(ARTIST ${CANDIDATE})
    break()
  endif()
endforeach()
find_program(RSVG_CONVERT rsvg-convert)
if(NOT ARTIST OR NOT RSVG_CONVERT)
  message(FATAL_ERROR "The pictures are drawn with python3-pil, python3-numpy and librsvg2-bin: please install them.")
endif()

# Whoever draws pictures or plays tunes needs some 700 MB. So there is one worker for every 2 GB of memory (rounded up,
# since the system counts a little less than the machine has), but at most one for each core. And pictures and sounds
# take turns: both need the same lock. A job pool would put off the sounds until everything else is built, and then most
# cores would be idle.
cmake_host_system_information(RESULT WORKERS QUERY NUMBER_OF_LOGICAL_CORES)
cmake_host_system_information(RESULT MEGABYTES QUERY TOTAL_PHYSICAL_MEMORY)
math(EXPR BEARABLE "${MEGABYTES} / 2000 + 1")
if(BEARABLE LESS WORKERS)
  set(WORKERS ${BEARABLE})
endif()
set(ARTIST flock --close ${CMAKE_BINARY_DIR}/artists.lock
  ${CMAKE_COMMAND} -E env ${KEEP_MEMORY} WORKERS=${WORKERS} ${ARTIST})

# The art also reads the ants' paths from these layouts, to paint the ground along them.
file(GLOB ART CONFIGURE_DEPENDS assets/art/*.py assets/art/*.txt
  assets/layouts/areas/outside.xml assets/layouts/areas/hive.xml
  assets/layouts/areas/arena.xml)
add_custom_command(
  OUTPUT ${ASSETS_OUT}/pictures/pictures.txt
  COMMAND ${ARTIST} -B ${CMAKE_SOURCE_DIR}/tools/art/pack.py ${ASSETS_OUT}/pictures
  DEPENDS ${ART} ${CMAKE_SOURCE_DIR}/tools/art/pack.py ${CMAKE_SOURCE_DIR}/tools/art/svg.py
  COMMENT "Drawing the pictures" VERBATIM)

find_program(OGGENC oggenc)
find_file(ORCHESTRA MuseScore_General_Lite.sf3 PATHS /usr/share/sounds/sf3)
if(NOT OGGENC OR NOT ORCHESTRA)
  message(FATAL_ERROR "The sounds are made with musescore-general-soundfont-small and vorbis-tools: please install them.")
endif()
file(GLOB_RECURSE SOUND_SCRIPTS CONFIGURE_DEPENDS assets/sounds/*.py assets/sounds/*.txt)
add_custom_command(
  OUTPUT ${ASSETS_OUT}/sounds/made
  COMMAND ${CMAKE_COMMAND} -E rm -rf ${ASSETS_OUT}/sounds
  COMMAND ${ARTIST} -B ${CMAKE_SOURCE_DIR}/assets/sounds/sounds.py ${ASSETS_OUT}/sounds
  # The licence of the sampled instruments has to accompany the sounds made with them.
  COMMAND ${CMAKE_COMMAND} -E copy /usr/share/doc/musescore-general-soundfont-small/copyright
    ${ASSETS_OUT}/sounds/instruments-licence.txt
  COMMAND ${CMAKE_COMMAND} -E touch ${ASSETS_OUT}/sounds/made
  DEPENDS ${SOUND_SCRIPTS} ${ORCHESTRA}
  COMMENT "Making the sounds" VERBATIM)

set(FONTS)
foreach(FONT title=Comfortaa-Bold title-regular=Comfortaa-Regular text=OpenSans-Regular text-bold=OpenSans-Bold)
  string(REGEX MATCH "(.+)=(.+)" FONT ${FONT})
  set(NAME ${CMAKE_MATCH_1})
  find_file(FONT_${NAME} ${CMAKE_MATCH_2}.ttf PATHS /usr/share/fonts/truetype PATH_SUFFIXES comfortaa open-sans)
  if(NOT FONT_${NAME})
    message(FATAL_ERROR "${CMAKE_MATCH_2}.ttf is missing: please install fonts-comfortaa and fonts-open-sans.")
  endif()
  add_custom_command(
    OUTPUT ${ASSETS_OUT}/fonts/${NAME}.ttf
    COMMAND ${CMAKE_COMMAND} -E copy ${FONT_${NAME}} ${ASSETS_OUT}/fonts/${NAME}.ttf
    DEPENDS ${FONT_${NAME}} COMMENT "Copying ${NAME}.ttf" VERBATIM)
  list(APPEND FONTS ${ASSETS_OUT}/fonts/${NAME}.ttf)
endforeach()

file(GLOB_RECURSE LAYOUTS CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/assets/layouts assets/layouts/*)
set(LAYOUTS_OUT)
foreach(LAYOUT ${LAYOUTS})
  add_custom_command(
    OUTPUT ${ASSETS_OUT}/layouts/${LAYOUT}
    COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_SOURCE_DIR}/assets/layouts/${LAYOUT} ${ASSETS_OUT}/layouts/${LAYOUT}
    DEPENDS ${CMAKE_SOURCE_DIR}/assets/layouts/${LAYOUT} COMMENT "Copying ${LAYOUT}" VERBATIM)
  list(APPEND LAYOUTS_OUT ${ASSETS_OUT}/layouts/${LAYOUT})
endforeach()

add_custom_target(assets ALL DEPENDS ${ASSETS_OUT}/pictures/pictures.txt ${ASSETS_OUT}/sounds/made ${FONTS} ${LAYOUTS_OUT})
