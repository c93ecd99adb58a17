namespace Sixways.Game.Hero;

/// <summary>One skill of one hero, as the server tells it.</summary>
public sealed record HeroSkillInfo(int skillID, int skillLevel, int artifactAddLevel, int skillAwaken)
{
    public HeroSkillInfo(JsonValue json)
        : this(json.GetInt("skillId"), json.GetInt("level"), json.GetInt("artifactLevel"), json.GetInt("awaken"))
    {
    }

    public int GetSkillRealLev() => skillLevel + artifactAddLevel;
}
