/*
 * Keeps the scene names and their numbers in one list, a macro that applies whatever macro it is
 * given to each pair, so that all that is made from the list agrees. The numbers are written out
 * and not counted, so a name can be added or moved without shifting the others. They run from 0 to
 * 16 and then from 500 to 572, without gaps inside either range.
 */
#pragma once
#include "engine/data/Enum.h"

namespace KivoWorld::Jobs {

/// The names of all scenes that characters play in jobs.
#define JOB_TIMELINE_NAMES(MEMBER) \
    MEMBER(None, 0) MEMBER(JobBakeryIntro, 1) MEMBER(BakeryBlock1In, 2) MEMBER(BakeryBlock1Out, 3) \
    MEMBER(BakeryBlock2In, 4) MEMBER(BakeryBlock2Out, 5) MEMBER(BakeryBlock3In, 6) MEMBER(BakeryBlock4In, 7) MEMBER(BakeryBlock5In, 8) \
    MEMBER(JobBakery_Outro, 9) MEMBER(BakeryBakingPowder, 10) MEMBER(BakeryButter, 11) MEMBER(BakeryEgg, 12) MEMBER(BakeryFlour, 13) \
    MEMBER(BakerySurgar, 14) MEMBER(BakeryBlock6In, 15) MEMBER(BakeryBlock7In, 16) MEMBER(PositiveFeedback01, 500) \
    MEMBER(NegativeFeedback01, 501) MEMBER(PositiveFeedback02, 502) MEMBER(NegativeFeedback02, 503) MEMBER(PositiveFeedback03, 504) \
    MEMBER(NegativeFeedback03, 505) MEMBER(PositiveFeedback04, 506) MEMBER(NegativeFeedback04, 507) MEMBER(PositiveFeedback05, 508) \
    MEMBER(NegativeFeedback05, 509) MEMBER(PositiveFeedback06, 510) MEMBER(PositiveFeedback07, 511) MEMBER(PositiveFeedback08, 512) \
    MEMBER(PositiveFeedback09, 513) MEMBER(PositiveFeedback10, 514) MEMBER(PositiveFeedback11, 515) MEMBER(PositiveFeedback12, 516) \
    MEMBER(PositiveFeedback13, 517) MEMBER(JobDoctorIntro, 518) MEMBER(DoctorBlock1In, 519) MEMBER(DoctorBlock2AIn, 520) \
    MEMBER(DoctorBlock2BIn, 521) MEMBER(DoctorBlock3AIn, 522) MEMBER(DoctorBlock3BIn, 523) MEMBER(DoctorBlock4AIn, 524) \
    MEMBER(DoctorBlock4BIn, 525) MEMBER(DoctorBlock5AIn, 526) MEMBER(DoctorBlock5BIn, 527) MEMBER(JobDoctorBandAid, 528) \
    MEMBER(JobDoctorColdCompress, 529) MEMBER(JobDoctorFlashlight, 530) MEMBER(JobDoctorThermometer, 531) MEMBER(JobDoctorOtoscope, 532) \
    MEMBER(JobPizzeriaIntro, 533) MEMBER(PizzeriaBlock1In, 534) MEMBER(PizzeriaBlock2In, 535) MEMBER(PizzeriaBlock3In, 536) \
    MEMBER(PizzeriaBlock4In, 537) MEMBER(PizzeriaBlock5In, 538) MEMBER(PizzeriaBlock6In, 539) MEMBER(JobPizzeria_Cauliflower, 540) \
    MEMBER(JobPizzeria_Mushroom, 541) MEMBER(JobPizzeria_Spinach, 542) MEMBER(JobPizzeria_Tomato, 543) MEMBER(JobPizzeria_Broccoli, 544) \
    MEMBER(JobPizzeria_Onion, 545) MEMBER(JobPizzeria_Garlic, 546) MEMBER(JobPizzeria_Pineapple, 547) MEMBER(JobPizzeria_Durian, 548) \
    MEMBER(JobPizzeria_Mozzarella, 549) MEMBER(JobPizzeria_Carrot, 550) MEMBER(JobPizzeria_BellPepper, 551) \
    MEMBER(JobPizzeria_Eggplant, 552) MEMBER(JobPizzeria_Outro, 553) MEMBER(JobBrushTeethIntro, 554) MEMBER(JobBrushTeethBlock1In, 555) \
    MEMBER(JobBrushTeethBlock2In, 556) MEMBER(JobBrushTeethBlock3In, 557) MEMBER(JobBrushTeethBlock4In, 558) \
    MEMBER(JobBrushTeethBlock5In, 559) MEMBER(JobBrushTeethBlock6In, 560) MEMBER(JobBrushTeethBlock2Out, 561) \
    MEMBER(JobBrushTeethBlock6Out, 562) MEMBER(JobBrushTeethBlock3Out, 563) MEMBER(JobBrushTeethBlock6InTongue, 564) \
    MEMBER(JobPizzeria_Olive, 565) MEMBER(JobPizzeria_Basil, 566) MEMBER(JobPizzeria_Corn, 567) MEMBER(JobPizzeria_Ham, 568) \
    MEMBER(JobPizzeria_Salami, 569) MEMBER(JobPizzeria_Prawn, 570) MEMBER(JobPizzeria_Egg, 571) \
    MEMBER(BakeryMilk, 572)
// Makes the type JobTimeLineName from the list. A new scene needs just one more MEMBER with a
// number that is still free, such as 573, the next above the highest. None is 0, so a value
// written as JobTimeLineName{} starts as None until something else is set.
ENUM_TABLE(JobTimeLineName, JOB_TIMELINE_NAMES)

enum class JobFeedback { Positive = 0, Negative = 1 };
// Boost.Describe knows just the enumerators that are named here, so a new kind of feedback must be
// added in both lines. Positive is 0, which makes it the kind that JobFeedback{} starts with.
BOOST_DESCRIBE_ENUM(JobFeedback, Positive, Negative)

}
