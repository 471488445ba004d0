# The rooms of the house, lower floors first, with the libraries that each calls. A room includes only those before it, and the build
# stops at an include that runs up. What stands too high for those who need it moves down; a lower room that has something to tell an
# upper one raises an event, sends a message or calls an interface of its own.
room(engine/core)                                               # objects, their components, scenes, routines
room(engine/data glib-2.0)                                      # describes classes, reads and writes them as JSON
room(engine/draw egl glesv2 librsvg-2.0 libpng libjpeg)         # cameras, sprites, particles
room(engine/device sdl2)                                        # window, fingers, files, and the phone around the app
room(engine/text pangoft2)
room(engine/sound sdl2 sndfile)
room(engine/video theoradec theoraenc ogg)
room(engine/canvas glib-2.0)                                    # pictures, buttons and lists that fit any window
room(engine/motion)                                             # tweens, clips, state machines, puppets
room(engine/physics box2d glu)
room(engine/net libcurl)
room(engine/console imgui)                                      # what developers type while the game runs
room(engine/driver sdl2)                                        # starts the app and plays stories
room(common/math)
room(common/tools imgui)
room(common/input)                                              # touching, dragging and turning things
room(common/sound)                                              # sounds by name
room(common/scrolling)
room(framework/core glib-2.0)                                   # configuration, languages, modules
room(framework/services)                                        # gate for parents, privacy, settings from the network
room(framework/analytics glib-2.0)
room(framework/parents-centre libxml-2.0)
room(framework/cross-promotion)                                 # the maker's other apps
room(framework/account glib-2.0)
room(game/core -lbacktrace)                                     # messages, gestures, small helpers
room(game/actions)                                              # what data arranges and code only starts
room(game/shell)                                                # databases, saved progress, languages, the way from scene to scene
room(game/presentation)                                         # effects, faces, sounds and widgets of the game
room(game/house/rewards)                                        # what is won, and who wears it
room(game/playables)                                            # what all mini-games are made of, and the visit to them
room(game/menu)
room(game/books glib-2.0)
room(game/painting)
room(game/house/world)                                          # rooms, camera, things
room(game/house/characters glib-2.0)                            # how Kivo and Mibu live there
room(game/house/toys)
# What several mini-games share stands below them.
room(game/minigames/synth)                                      # our synthesizer
room(game/minigames/midi)                                       # plays songs on it
room(game/minigames/tracing)                                    # strokes that a finger follows
room(game/jobs)                                                 # a job is a row of blocks; what they share is in runner
room(game/icecream)
games(game/minigames)                                           # each other folder there is a room, and knows no other game
room(game/splash)
room(game/workbench)                                            # scenes for developers
