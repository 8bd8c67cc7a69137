#pragma once

#include "engine/core/Geometry.h"

/// The values that designers tune without a new build, read once at launch from the table base_var. All are 0 before.
class VarMgr {
public:
    /// Reads the table and fills every constant. One that the table lacks is 0 and gets a log line.
    static void cache();

    static float sm_fFactorVelocity;
    static float sm_fFactorAccelerate;
    static float sm_fFactorMinScale;
    static float sm_fFactorMaxScale;
    static float sm_fFactorMaxInitSpeed;
    static float sm_fMarchingRatio;
    static float sm_fMarchingRatioStd;
    static int sm_iMarchingMaxMillis;
    static float sm_fAnimationTimeInterval;
    static int sm_iGapWidth;
    static int sm_iVisibleAreaHeight;
    static int sm_iMaxLevelOfBuilding;
    static int sm_iMaxLevelOfHero;
    static int sm_iMaxAmountOfGrainOrIron;
    static int sm_iTouchSpriteOpacityFull;
    static int sm_iTouchSpriteOpacityClicked;
    static int sm_iTouchSpriteOpacityHalf;
    static int sm_iMillisNeedToChangeColor;
    static float sm_fHeroAdditionRate;
    static float sm_fRaceAdditionAtkSoldier;
    static float sm_fRaceAdditionDfdWall;
    static float sm_fRaceAdditionResTax;
    static float sm_fDelaySecondOfMusicBg;
    static int sm_iGetNotRoleId;
    static float sm_fDelayGetWildMapInfo;
    static int sm_iMaxHoursOfOneOffWild;
    static int sm_iMaxMillisOfOccupiedWild;
    static float sm_fDelayIncreaseFactor;
    static int sm_iMillisOfChaosPeriod;
    static int sm_iUpgradeCountPerAction;
    static int sm_iDefaultTrainingCount;
    static int sm_iMillisDelay;
    static int sm_iMaxRegisterTimes;
    static float sm_fScaleOfAnimBattling;
    /// The anchor of the fighting animation on the maps.
    static Point sm_oPtAnchorOfAnimBattling;
};

/// The retry delay of an attempt, counted from 1: each is three times the one before.
float getDelayByCounter(int attempt);
