namespace Sixways.Game.Battle;

/// <summary>The end of a battle of many: both camps with what each player has done, or both guilds.</summary>
public sealed class PvpBattleMultiResultController : Component
{
    private const string Face = "PvpResultFace", Team = "PvpResultTeam", Guild = "PvpCampBattleItem";
    private const float FaceWidth = 158, FaceHeight = 150, TeamHeight = 158;
    private const float LargeFace = 1.25f, LargeTeam = 1.16f;

    /// <summary>Where the windows have their middle, how high they get, and what they leave free around their content.</summary>
    private const int Middle = 46, MostHeight = 350, Edge = 34;

    private const float GuildPlace = 108, FacesBelowAGuild = -80;
    private const int FacesInARow = 3, MostFaces = 6, MostTeams = 2;

    private SceneObject winHeroGrid = null!, loseHeroGrid = null!;
    private Window winFrame = null!, loseFrame = null!;
    private Sprite word = null!;
    private Badge winnerLab = null!, loserLab = null!;
    private PlaySound winAudio = null!, loseAudio = null!;
    private bool? shown;

    private static PvpBattleManager Battle => PvpBattleLogManager.Instance.Battle!;

    private static bool IsOfSummit => (PvpPlayNum)Battle.Play.PlayNum == PvpPlayNum.MPeakGameScoreBattle;

    public void Init(bool isWin)
    {
        if (shown == isWin)
            return;
        shown = isWin;
        (isWin ? winAudio : loseAudio).Play();
        word.SpriteName = isWin ? "word_victory" : "word_defeat";
        var own = PvpBattleLogManager.Instance.OwnCamp;
        var winner = isWin ? own : own == PvpCampType.Attack ? PvpCampType.Defend : PvpCampType.Attack;
        var loser = winner == PvpCampType.Attack ? PvpCampType.Defend : PvpCampType.Attack;
        (winnerLab.Text, loserLab.Text) = (TitleOf(winner, LanguageConstant.BATTLE_END_WIN), TitleOf(loser, LanguageConstant.IN_DEAD));
        var used = MathF.Max(Fill(winHeroGrid, winner, Battle.GetLeftPlayerNum(winner)), Fill(loseHeroGrid, loser, left: 0));
        winFrame.Height = loseFrame.Height = Math.Min(MostHeight, (int)used + 2 * Edge);
        foreach (var title in (Badge[])[winnerLab, loserLab])
            title.Transform.LocalPosition = title.Transform.LocalPosition with { Y = Middle + winFrame.Height / 2f };
    }

    /// <summary>Between servers, the camp's server too.</summary>
    private static string TitleOf(PvpCampType camp, string key)
    {
        var text = LanguageTool.GetText(key);
        return IsOfSummit ? $"{text} (S{Battle.Info.GetCamp(camp)!.AreaId})" : text;
    }

    /// <summary>At the summit a team may be hidden. One that was not needed stays so.</summary>
    private static IEnumerable<PvpBattleCampPlayerInfo> PlayersOf(PvpCampType camp)
    {
        var players = Battle.Info.GetCampInfoList(camp);
        return IsOfSummit ? players.Take(players.Count - Battle.GetLeftPlayerNum(camp) + 1) : players;
    }

    /// <summary>Returns how high its content is.</summary>
    /// <param name="left">How many players of a guild still stand.</param>
    private static float Fill(SceneObject grid, PvpCampType camp, int left)
    {
        foreach (var old in grid.Children.ToArray())
            old.Destroy();
        var damages = PvpDeeds.Of(Battle, camp).ToLookup(deeds => deeds.Hero.TeamIndex, deeds => deeds.Dealt);
        var players = PlayersOf(camp).Select(player => (Player: player, Damage: damages[player.Index].Sum())).ToList();
        if (Battle.Info.GetCamp(camp)?.SocietyInfo is not { } guild)
            return PutFaces(grid, [.. players.Take(MostFaces)], players.Count <= MostTeams ? Team : Face, middle: 0);
        UIComponent.Create<PvpCampBattleItem>(Guild).Put(grid, GuildPlace).InitSociety(guild, left);
        var best = players.OrderByDescending(player => player.Player.KillNum).ThenByDescending(player => player.Damage);
        PutFaces(grid, [.. best.Take(FacesInARow)], Face, FacesBelowAGuild);
        return MostHeight;
    }

    /// <summary>
    /// All are measured alike: by the teams or waves that they have beaten, and by their damage where there is room for it or was but one
    /// round.
    /// </summary>
    private static string DeedsOf(PvpBattleCampPlayerInfo player, long damage, string template)
    {
        if (player.BattleWaveInfo is not null)
            return "";
        var dealt = LanguageTool.GetText("camp_team_damage", $"{damage:N0}");
        var (attackers, defenders) = (Battle.Info.GetCampInfoList(PvpCampType.Attack), Battle.Info.GetCampInfoList(PvpCampType.Defend));
        if (attackers.Count == 1 && defenders.Count == 1)
            return dealt;
        var isAgainstWaves = defenders.Any(team => team.BattleWaveInfo is not null);
        var beaten = LanguageTool.GetText(isAgainstWaves ? LanguageConstant.DESTORY_WAVE_FORMAT : "camp_teams_beaten", player.KillNum);
        return template == Team ? $"{beaten}    {dealt}" : beaten;
    }

    private static float PutFaces(
        SceneObject grid, List<(PvpBattleCampPlayerInfo Player, long Damage)> players, string template, float middle)
    {
        var (inARow, height) = template == Team ? (1, TeamHeight) : (FacesInARow, FaceHeight);
        var rows = (players.Count + inARow - 1) / inARow;
        // A single row has the window to itself, but for a guild's badge.
        var isAlone = rows == 1 && middle == 0;
        var size = !isAlone ? 1 : template == Face ? LargeFace : LargeTeam;
        var teams = new List<PvpBattleMultiResultIconItem>();
        foreach (var (place, (player, damage)) in players.Index())
        {
            var (row, column) = (place / inARow, place % inARow);
            var inRow = Math.Min(inARow, players.Count - row * inARow);
            var face = UIComponent.Create<PvpBattleMultiResultIconItem>(template);
            face.Object.SetParent(grid, Keep.Local);
            face.Transform.LocalPosition = new((column - (inRow - 1) / 2f) * FaceWidth, middle + ((rows - 1) / 2f - row) * height, 0);
            face.Transform.LocalScale = new(size);
            face.Init(player, DeedsOf(player, damage, template), isAlone);
            teams.Add(face);
        }
        // Teams, whose lines begin at the left, stand in the middle together.
        var aside = template == Team ? -teams.Select(team => team.Middle).DefaultIfEmpty().Max() * size : 0;
        foreach (var team in teams)
            team.Transform.LocalPosition += new Vector3(aside, 0, 0);
        return (rows * height + teams.Select(team => team.SecondRow).DefaultIfEmpty().Max()) * size;
    }
}
