/*
 * Numbers six kinds of growth from 1, leaving 0 unnamed.
 */
namespace Sixways.Game.Ui;

public enum GrowShowType { heroUpLevel = 1, gradeUpLevel, attrChange, skillUnLock, starUpLevel, equipStarUpLevel }
