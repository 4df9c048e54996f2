# Every script in this folder is a test: it plays the real game.
file(GLOB SCRIPTS CONFIGURE_DEPENDS tests/play/*.txt)
foreach(SCRIPT ${SCRIPTS})
  get_filename_component(NAME ${SCRIPT} NAME_WE)
  add_test(NAME play.${NAME} COMMAND drive ${SCRIPT})
  set_tests_properties(play.${NAME} PROPERTIES TIMEOUT 240)
endforeach()
