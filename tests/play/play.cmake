# Every script in this folder is a test: it plays the real game.
file(GLOB SCRIPTS CONFIGURE_DEPENDS tests/play/*.txt)
foreach(SCRIPT ${SCRIPTS})
  get_filename_component(NAME ${SCRIPT} NAME_WE)
  add_test(NAME play.${NAME} COMMAND drive ${SCRIPT})
  set_tests_properties(play.${NAME} PROPERTIES TIMEOUT 240)
endforeach()

# The scripts of a folder play at once, in one world.
file(GLOB TOGETHER CONFIGURE_DEPENDS LIST_DIRECTORIES true tests/play/*)
foreach(FOLDER ${TOGETHER})
  if(IS_DIRECTORY ${FOLDER})
    file(GLOB SCRIPTS CONFIGURE_DEPENDS ${FOLDER}/*.txt)
    get_filename_component(NAME ${FOLDER} NAME)
    add_test(NAME play.${NAME} COMMAND drive ${SCRIPTS})
    set_tests_properties(play.${NAME} PROPERTIES TIMEOUT 240)
  endif()
endforeach()
