# One library per module of MODULES, named after its folder ("platform/stage" becomes platform_stage), and one test
# program per module, which links it and all modules before it: `ninja test_platform_stage` works even while later
# modules don't compile.
set(ALL_MODULES common)

# Part of every test program. The tests themselves are compiled without optimisation, which is quicker; the code that
# they test is compiled as for players.
add_library(tested OBJECT tests/errors.cpp tools/drive/pace.cpp)
target_link_libraries(tested PUBLIC common GTest::gtest_main GTest::gmock)
# GoogleTest's macros guard against a dangling else, but the compiler warns of one anyway when they are precompiled.
target_compile_options(tested PUBLIC -O0 -Wno-dangling-else)
target_precompile_headers(tested PRIVATE tests/precompiled.h)

foreach(MODULE ${MODULES})
  if(MODULE MATCHES "^(.+):(.+)$")
    set(NAME ${CMAKE_MATCH_1})
    string(REPLACE "," ";" FOLDERS ${CMAKE_MATCH_2})
  else()
    string(REPLACE "/" "_" NAME ${MODULE})
    set(FOLDERS ${MODULE})
  endif()

  set(SOURCES)
  set(TESTS)
  foreach(FOLDER ${FOLDERS})
    file(GLOB_RECURSE FOUND CONFIGURE_DEPENDS src/${FOLDER}/*.cpp)
    list(APPEND SOURCES ${FOUND})
    file(GLOB_RECURSE FOUND CONFIGURE_DEPENDS tests/${FOLDER}/*.cpp)
    list(APPEND TESTS ${FOUND})
  endforeach()
  # Object libraries, since behaviours register themselves and a static library would drop them.
  add_library(${NAME} OBJECT ${SOURCES})
  target_link_libraries(${NAME} PUBLIC common)
  target_precompile_headers(${NAME} REUSE_FROM precompiled)
  list(APPEND ALL_MODULES ${NAME})
  # For a program that needs no later module.
  set(MODULES_UP_TO_${NAME} ${ALL_MODULES})
  if(NOT TESTS)
    continue()
  endif()
  add_library(tests_of_${NAME} OBJECT ${TESTS})
  target_link_libraries(tests_of_${NAME} PUBLIC tested)
  target_precompile_headers(tests_of_${NAME} REUSE_FROM tested)
  # The game's modules come first: of an inline function that is compiled in both, the linker takes the first copy, and
  # theirs is optimised.
  add_executable(test_${NAME})
  target_link_libraries(test_${NAME} PRIVATE ${ALL_MODULES} tests_of_${NAME} tested)
  set_target_properties(test_${NAME} PROPERTIES LINKER_LANGUAGE CXX)
  add_dependencies(test_${NAME} assets)
  gtest_discover_tests(test_${NAME} DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT ${TEST_LIMIT}
    PROPERTIES TIMEOUT ${TEST_LIMIT})
endforeach()

# Checks of the sources themselves.
add_test(NAME waits COMMAND ${Python3_EXECUTABLE} -B ${CMAKE_SOURCE_DIR}/tests/platform/stage/waits_test.py
  ${CMAKE_SOURCE_DIR}/src)
add_test(NAME sound_names COMMAND ${Python3_EXECUTABLE} -B ${CMAKE_SOURCE_DIR}/tests/platform/sound/names_test.py
  ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/assets/sounds/names.txt)
add_test(NAME behaviours COMMAND ${Python3_EXECUTABLE} -B ${CMAKE_SOURCE_DIR}/tests/platform/stage/behaviours_test.py
  ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/assets/layouts)
