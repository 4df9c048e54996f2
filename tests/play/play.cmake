# Every script in this folder is a test: it plays the real game. The scripts of a subfolder are one test: they play at
# the same time, in a shared world. These tests take longest, so they begin first, those with several games before the
# others.
file(GLOB PLAYED CONFIGURE_DEPENDS LIST_DIRECTORIES true tests/play/*)
list(FILTER PLAYED EXCLUDE REGEX "\\.cmake$")
foreach(PLAY ${PLAYED})
  set(SCRIPTS ${PLAY})
  set(COST 10)
  set(MEMORY ${KEEP_MEMORY})
  if(IS_DIRECTORY ${PLAY})
    file(GLOB SCRIPTS CONFIGURE_DEPENDS ${PLAY}/*.txt)
    set(COST 20)
    set(MEMORY)  # several games at a time need the freed memory
  endif()
  get_filename_component(NAME ${PLAY} NAME_WE)
  # Friends in a room mostly wait.
  if(IS_DIRECTORY ${PLAY} AND NOT NAME MATCHES "^clan(_kick|_shares|_talk)?$")
    list(PREPEND SCRIPTS --speed 3)
  endif()
  set(COMMAND drive ${SCRIPTS})
  if(NAME MATCHES "^fight_")  # one can be lost, but not three times in a row
    set(TRY "\"$0\" \"$1\" --seed")
    set(COMMAND sh -c "${TRY} 1 || ${TRY} 2 || ${TRY} 3" $<TARGET_FILE:drive> ${PLAY})
  endif()
  add_test(NAME play.${NAME} COMMAND ${COMMAND})
  set_tests_properties(play.${NAME} PROPERTIES TIMEOUT ${PLAY_LIMIT} COST ${COST} ENVIRONMENT "${MEMORY}")
endforeach()
