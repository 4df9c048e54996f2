# A player who leaves the game at a bad moment must lose nothing, and get nothing twice. To test this, each thing that
# can be won or begun is combined with each way to leave right after it. All tests begin with the same colony, and
# however the player leaves, the result must be the same.
# Each combination is a test of its own, won.THING.WAY. Its script is put together here: the way replaces the line
# "leave".
file(GLOB THINGS CONFIGURE_DEPENDS tests/won/things/*.txt)
file(GLOB WAYS CONFIGURE_DEPENDS tests/won/ways/*.txt)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS tests/won/colony.txt ${THINGS} ${WAYS})
file(READ tests/won/colony.txt COLONY)
foreach(THING ${THINGS})
  file(READ ${THING} WINS)
  get_filename_component(THING ${THING} NAME_WE)
  foreach(WAY ${WAYS})
    file(READ ${WAY} LEAVES)
    get_filename_component(WAY ${WAY} NAME_WE)
    string(REPLACE "\nleave\n" "\n${LEAVES}" SCRIPT "${COLONY}${WINS}")
    set(CELL ${CMAKE_BINARY_DIR}/won/${THING}.${WAY}.txt)
    file(CONFIGURE OUTPUT ${CELL} CONTENT "${SCRIPT}" @ONLY)
    add_test(NAME won.${THING}.${WAY} COMMAND drive --size 640x360 ${CELL})
    set_tests_properties(won.${THING}.${WAY} PROPERTIES TIMEOUT ${PLAY_LIMIT} COST 4 ENVIRONMENT "${KEEP_MEMORY}")
  endforeach()
endforeach()
