namespace Sixways.Game.Battle;

/// <summary>The end of a battle of many: both camps with what each player has done, or both guilds.</summary>
public sealed class PvpBattleMultiResultController : Component
{
    private const string Face = "PvpResultFace", Team = "PvpResultTeam", Guild = "PvpCampBattleItem";
    private const float FaceWidth = 158, FaceHeight = 150, TeamHeight = 158;
    private const int FacesInARow = 3, MostFaces = 6, MostTeams = 2;

    private SceneObject winHeroGrid = null!, loseHeroGrid = null!;
    private Sprite word = null!;
    private Badge winnerLab = null!, loserLab = null!;
    private PlaySound winAudio = null!, loseAudio = null!;
    private bool? shown;

    private static PvpBattleManager Battle => PvpBattleLogManager.Instance.Battle!;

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
        Fill(winHeroGrid, winner);
        Fill(loseHeroGrid, loser);
    }

    /// <summary>Between servers, the camp's server too.</summary>
    private static string TitleOf(PvpCampType camp, string key)
    {
        var text = LanguageTool.GetText(key);
        return (PvpPlayNum)Battle.Play.PlayNum == PvpPlayNum.MPeakGameScoreBattle
            ? $"{text}  {LanguageTool.GetText("player_info_server")}: S{Battle.Info.GetCamp(camp)!.AreaId}"
            : text;
    }

    private static void Fill(SceneObject grid, PvpCampType camp)
    {
        foreach (var old in grid.Children.ToArray())
            old.Destroy();
        if (Battle.Info.GetCamp(camp)?.SocietyInfo is { } guild)
        {
            UIComponent.Create<PvpCampBattleItem>(Guild).Put(grid, 0).InitSociety(guild);
            return;
        }
        var players = Battle.Info.GetCampInfoList(camp).Take(MostFaces).ToList();
        var damages = PvpDeeds.Of(Battle, camp).ToLookup(deeds => deeds.Hero.TeamIndex, deeds => deeds.Dealt);
        var (inARow, height) = players.Count <= MostTeams ? (1, TeamHeight) : (FacesInARow, FaceHeight);
        var rows = (players.Count + inARow - 1) / inARow;
        foreach (var (place, player) in players.Index())
        {
            var (row, column) = (place / inARow, place % inARow);
            var inRow = Math.Min(inARow, players.Count - row * inARow);
            var face = UIComponent.Create<PvpBattleMultiResultIconItem>(inARow == 1 ? Team : Face);
            face.Object.SetParent(grid, Keep.Local);
            face.Transform.LocalPosition = new((column - (inRow - 1) / 2f) * FaceWidth, ((rows - 1) / 2f - row) * height, 0);
            face.Init(player, damages[player.Index].Sum());
        }
    }
}
