namespace Sixways.Game.Framework;

/// <summary>The tags of battle objects.</summary>
public static class TagType
{
    public const string TAG_TYPE_DEFAULT = "Default";
    public const string TAG_TYPE_HERO = "Hero";
    public const string TAG_TYPE_MONSTER = "Monster";
    public const string TAG_TYPE_TOWERBOTTOM = "TowerBottom";
    public const string TAG_TYPE_HOMELAND = "Homeland";
    public const string TAG_TYPE_ASSIST_TOWER = "AssistTower";
    public const string TAG_TYPE_MAPOBJECT = "MapObject";
    public const string TAG_TYPE_MAPGROUND = "MapGround";
    public const string TAG_TYPE_ANGLE = "Angle";
    public const string TAG_TYPE_CANCELSKILL = "CancelSkill";
    public const string TAG_TYPE_SKILL_EFFECT = "SkillEffect";
    public const string TAG_TYPE_BACK_HAUL = "Backhaul";
    public const string TAG_TYPE_HID = "Hid";
}

/// <summary>The lane that a walker keeps on a path.</summary>
public enum PathType { Middle, Up, Down, UpAndDown }

/// <summary>The shape of an area that a skill is aimed at.</summary>
public enum FormType { ROUNDNESS = 1, RECTANGLE, SECTOR }
