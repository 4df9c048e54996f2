# What the game says: checks assets/texts and writes the header of its keys and the words themselves.

set(TEXTS_OUT ${CMAKE_BINARY_DIR}/generated/texts)
file(GLOB TEXTS_FILES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/texts/??.json)
find_package(Python3 REQUIRED COMPONENTS Interpreter)

add_custom_command(
  OUTPUT ${TEXTS_OUT}/keys.h ${TEXTS_OUT}/words.inc
  COMMAND Python3::Interpreter ${CMAKE_SOURCE_DIR}/tools/texts/texts.py build ${TEXTS_OUT}
  DEPENDS ${TEXTS_FILES} ${CMAKE_SOURCE_DIR}/tools/texts/texts.py ${CMAKE_SOURCE_DIR}/tools/texts/keys.h.in
  COMMENT "Checking what the game says" VERBATIM)
add_custom_target(texts_generated DEPENDS ${TEXTS_OUT}/keys.h ${TEXTS_OUT}/words.inc)
add_dependencies(common texts_generated)

add_test(NAME texts_checks COMMAND ${Python3_EXECUTABLE} ${CMAKE_SOURCE_DIR}/tests/texts/check_test.py)
