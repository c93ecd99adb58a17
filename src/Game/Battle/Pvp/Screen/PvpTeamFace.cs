namespace Sixways.Game.Battle;

/// <summary>How a team is shown: a player by head, name and power; a wave of strays by its number and what it is made of.</summary>
public readonly record struct PvpTeamFace(string Head, int Frame, int Level, string Name, string Line, bool HasPower)
{
    public static PvpTeamFace Of(PvpBattleCampPlayerInfo team, int areaId = 0)
    {
        if (team.BattleWaveInfo is { } wave)
        {
            var number = LanguageTool.GetText("monster_wave_format", team.Index + 1);
            return new(GameUtil.GetHeroIcon(wave.HeroId), 0, team.Level, number, GameUtil.GetHeroName(wave.HeroId), HasPower: false);
        }
        var name = Label.Plain(team.Name);
        return new(GameUtil.GetIconString(team.Icon), team.IconFrame, team.Level, areaId > 0 ? $"S{areaId} {name}" : name,
            $"{team.BattleSword:N0}", HasPower: true);
    }

    public void Draw(PlayerHeadCtrl head)
    {
        head.SetHeadSp(Head);
        head.SetLevel(Level);
        head.Frame = GameUtil.GetHeroIconFrame(Frame);
    }
}
