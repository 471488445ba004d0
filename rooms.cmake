# The rooms of the house, lower floors first, with the libraries that each calls.
room(engine/core)
room(engine/data glib-2.0)
room(engine/draw egl glesv2 librsvg-2.0)
room(engine/device sdl2 glesv2 libpng)
room(engine/sound sdl2 sndfile)
room(engine/motion)
room(game/core)
room(game/shell)
