/*
 * Shows the end of a battle, the winning camp in one window and the losing camp in the other. Init
 * works out the winner from the verdict and the player's own camp, then Fill rebuilds each side,
 * as one guild entry or as rows of faces, and returns the height it used. The taller side sets the
 * height of both windows, and the titles are placed from that. The data comes from the log
 * manager's current battle, which must exist before Init is called.
 */
namespace Sixways.Game.Battle;

/// <summary>The end of a battle of many: both camps with what each player has done, or both guilds.</summary>
public sealed class PvpBattleMultiResultController : Component
{
    private const string Face = "PvpResultFace", Guild = "PvpCampBattleItem";
    private const float FaceWidth = 158, FaceHeight = 150, LargeFace = 1.25f, GuildHeight = 160;

    /// <summary>Where the windows have their middle, how high they get, and what they leave free around their content.</summary>
    private const int Middle = 46, MostHeight = 350, Edge = 34;

    private const int FacesInARow = 3, MostFaces = 6;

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
        // The result page calls this anew with each reply; the same verdict again must neither
        // replay the sound nor rebuild the faces. Null at first lets the first call through.
        if (shown == isWin)
            return;
        shown = isWin;
        (isWin ? winAudio : loseAudio).Play();
        word.SpriteName = isWin ? "word_victory" : "word_defeat";
        var own = PvpBattleLogManager.Instance.OwnCamp;
        var winner = isWin ? own : own == PvpCampType.Attack ? PvpCampType.Defend : PvpCampType.Attack;
        var loser = winner == PvpCampType.Attack ? PvpCampType.Defend : PvpCampType.Attack;
        (winnerLab.Text, loserLab.Text) = (TitleOf(winner, LanguageConstant.BATTLE_END_WIN), TitleOf(loser, LanguageConstant.IN_DEAD));
        // With three faces against four, the sides use 187.5 and 300; the larger plus both edges
        // makes 368, which the limit cuts to 350.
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
        // Of five players with two left, the first four are shown and the fifth stays hidden. With
        // none left, Take is asked for one too many and simply yields all.
        return IsOfSummit ? players.Take(players.Count - Battle.GetLeftPlayerNum(camp) + 1) : players;
    }

    /// <summary>Returns how high its content is.</summary>
    /// <param name="left">How many players of a guild still stand.</param>
    private static float Fill(SceneObject grid, PvpCampType camp, int left)
    {
        foreach (var old in grid.Children.ToArray())
            old.Destroy();
        if (Battle.Info.GetCamp(camp)?.SocietyInfo is { } guild)
        {
            UIComponent.Create<PvpCampBattleItem>(Guild).Put(grid, 0).InitSociety(guild, left);
            return GuildHeight;
        }
        var players = PlayersOf(camp).Take(MostFaces).ToList();
        var rows = (players.Count + FacesInARow - 1) / FacesInARow;
        var size = rows == 1 ? LargeFace : 1;
        foreach (var (place, player) in players.Index())
        {
            var (row, column) = (place / FacesInARow, place % FacesInARow);
            // A short row is centred by its own count: of five faces, the first three stand at
            // -158, 0 and 158, the last two at -79 and 79.
            var inRow = Math.Min(FacesInARow, players.Count - row * FacesInARow);
            var face = UIComponent.Create<PvpBattleMultiResultIconItem>(Face);
            face.Object.SetParent(grid, Keep.Local);
            face.Transform.LocalPosition = new((column - (inRow - 1) / 2f) * FaceWidth, ((rows - 1) / 2f - row) * FaceHeight, 0);
            face.Transform.LocalScale = new(size);
            face.Init(player, BeatenBy(player));
        }
        return rows * FaceHeight * size;
    }

    /// <summary>How many teams or waves.</summary>
    private static string BeatenBy(PvpBattleCampPlayerInfo player)
    {
        if (player.BattleWaveInfo is not null)
            return "";
        // One defender with waves is enough to choose the wording, whichever camp this player is
        // in.
        var isAgainstWaves = Battle.Info.GetCampInfoList(PvpCampType.Defend).Any(team => team.BattleWaveInfo is not null);
        return LanguageTool.GetText(isAgainstWaves ? LanguageConstant.DESTORY_WAVE_FORMAT : "camp_teams_beaten", player.KillNum);
    }
}
