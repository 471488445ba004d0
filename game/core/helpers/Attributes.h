#pragma once

// Marks before fields, for whoever writes scenes. The game never reads them: tools/components.mjs does, and lets editors offer what fits.

#define CommentAttribute(comment, tooltip)                  // what editors call it, and say of it
#define EnumFlagAttribute(enumName)                         // any of several names; those of its own type need no telling
#define EnumFlagsAttribute(OnValuesChangeCallback)
#define HidePropertiesInInspectorAttribute(HiddenProperties, ...)       // of a whole class: inherited fields that it has no need of
#define RangeAttribute(min, max)                            // a number lies between these
#define MinMaxRangeAttribute(MinLimit, MaxLimit)            // both ends lie between these
#define MinMaxIntRangeAttribute(MinLimit, MaxLimit)
#define ResourcePathAttribute()                             // paths of templates
#define SingleResourcePathAttribute()
#define MinigameAttribute()                                 // the template of a game
#define DifficultySettingsAttribute()                       // one for each difficulty, the easiest first
#define SoundInfoAttribute()
#define SoundDatabaseAttribute()
#define DialogueAttribute()                                 // a place in the dialogues database
#define BarkAttribute()                                     // in that of the barks
#define PeriodicEventAttribute()                            // in that of the events: one of its lists
#define NodeEnumAttribute()
