# Checks the game's texts in assets/texts, and generates the headers with their keys and the file with their words.

set(TEXTS_OUT ${CMAKE_BINARY_DIR}/generated/texts)
file(GLOB TEXTS_FILES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/texts/??.json)
find_package(Python3 REQUIRED COMPONENTS Interpreter)

# A header for each topic of the texts.
set(TEXTS_MADE ${TEXTS_OUT}/words.inc)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/texts/en.json)
file(READ ${CMAKE_SOURCE_DIR}/assets/texts/en.json ENGLISH)
string(JSON TOPICS LENGTH "${ENGLISH}")
math(EXPR TOPICS "${TOPICS} - 1")
foreach(INDEX RANGE ${TOPICS})
  string(JSON TOPIC MEMBER "${ENGLISH}" ${INDEX})
  list(APPEND TEXTS_MADE ${TEXTS_OUT}/${TOPIC}.h)
endforeach()

add_custom_command(
  OUTPUT ${TEXTS_MADE}
  COMMAND Python3::Interpreter ${CMAKE_SOURCE_DIR}/tools/texts/texts.py build ${TEXTS_OUT}
  DEPENDS ${TEXTS_FILES} ${CMAKE_SOURCE_DIR}/tools/texts/texts.py
  COMMENT "Checking the game's texts" VERBATIM)
add_custom_target(texts_generated DEPENDS ${TEXTS_MADE})
add_dependencies(common texts_generated)

add_test(NAME texts_checks COMMAND ${Python3_EXECUTABLE} ${CMAKE_SOURCE_DIR}/tests/texts/check_test.py)
