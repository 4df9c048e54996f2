# Pictures, sounds, layouts and texts as the programs read them: packed into the folder `assets` beside the programs.
add_custom_target(assets ALL)
