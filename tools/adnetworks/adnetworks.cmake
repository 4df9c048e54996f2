# Prepares the property list of the phone's app; nothing in the game needs it.
add_executable(adnetworks tools/adnetworks/main.cpp)
target_link_libraries(adnetworks PRIVATE pugixml::pugixml)
add_test(NAME adnetworks COMMAND ${Python3_EXECUTABLE} -B ${CMAKE_SOURCE_DIR}/tests/tools/adnetworks_test.py
  $<TARGET_FILE:adnetworks>)
