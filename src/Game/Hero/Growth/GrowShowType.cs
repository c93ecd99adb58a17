/*
 * Kinds of growth to show, numbered from 1, so that 0 is none of them.
 */
namespace Sixways.Game.Hero;

public enum GrowShowType { heroUpLevel = 1, gradeUpLevel, attrChange, skillUnLock, starUpLevel, equipStarUpLevel }
