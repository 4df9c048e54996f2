# The developers' workbench is part of `drive` and of the tests. The player's program has neither its code nor its layout.
file(GLOB WORKBENCH CONFIGURE_DEPENDS tools/test_panel/*.cpp)
target_sources(drive PRIVATE ${WORKBENCH})
target_sources(tests_of_game PRIVATE ${WORKBENCH} tests/tools/test_panel_test.cpp)
configure_file(tools/test_panel/TestPanel.xml test_panel/TestPanel.xml COPYONLY)
add_test(NAME players_have_no_workbench COMMAND burrowick --scene TestPanel)
set_tests_properties(players_have_no_workbench PROPERTIES PASS_REGULAR_EXPRESSION "burrowick \\[--data DIR\\]" TIMEOUT 20)
