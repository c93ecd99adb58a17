namespace Sixways.Game.Teams;

// The line-ups that the player has saved, for each play one to attack with and one to defend with: a hero's id or 0 for each pit.
public sealed partial class TeamChapterManager
{
    private const int Defends = 1, NoTeam = -1;

    private readonly Dictionary<int, List<int>> chaptersBattleFormationInfo = [], defendBattleFormationInfo = [];
    private readonly Dictionary<int, int> PeakGameHideTeam = [];
    private Action? refreshTeamDel;

    /// <summary>The formation screen is open.</summary>
    public bool isEmBattle { get; set; }

    /// <summary>The line-up to attack with; null when none is saved.</summary>
    public IReadOnlyList<int>? GetChaptersBattleFormationInfo(int playId) => chaptersBattleFormationInfo.GetValueOrDefault(playId);

    public IReadOnlyList<int>? GetDefendBattleFormationInfo(int playId) => defendBattleFormationInfo.GetValueOrDefault(playId);

    /// <summary>Whether the play has a line-up. Every mode asks this before a fight.</summary>
    /// <param name="isOpen">Without one, says so and opens the formation screen.</param>
    /// <param name="camp">0 to attack, anything else to defend.</param>
    public bool IsEmBattle(int playId, bool isOpen, int camp)
    {
        if ((camp == 0 ? GetChaptersBattleFormationInfo(playId) : GetDefendBattleFormationInfo(playId)) != null)
            return true;
        if (!isOpen)
            return false;
        if (playId != PvpPlayId.PeakGame)
            TeamEmbattleController.Create(playId);
        WeakTipCtrl.CreateTip(LanguageConstant.TEAM_EMBATTLE_NOT_HERO);
        return false;
    }

    /// <summary>The team that opponents don't see; -1 when all are shown.</summary>
    public int GetHidTeamIndex(int playId) => PeakGameHideTeam.GetValueOrDefault(playId, NoTeam);

    public void SetHidTeamIndex(int playId, int index) => PeakGameHideTeam[playId] = index;

    /// <summary>Called whenever the arena's defenders have been saved.</summary>
    public void AddTeamDel(Action callback) => refreshTeamDel = callback;

    public void RemoveTeamDel() => refreshTeamDel = null;

    [Reads("battleFormationInfo")]
    public void SetTeamBattleFormationInfo(JsonValue lineUps)
    {
        foreach (var lineUp in lineUps)
        {
            var (play, defends) = (lineUp.GetInt("playId"), lineUp.GetInt("camp") == Defends);
            (defends ? defendBattleFormationInfo : chaptersBattleFormationInfo)[play] = [.. lineUp["formation"]
                .Select(hero => hero.GetInt())];
            if (lineUp.GetString("hideIndex") != "")
                PeakGameHideTeam[play] = lineUp.GetInt("hideIndex");
            if (play == PvpPlayId.Arena && defends)
                refreshTeamDel.Call();
        }
    }

    private void ClearLineUps()
    {
        chaptersBattleFormationInfo.Clear();
        defendBattleFormationInfo.Clear();
        PeakGameHideTeam.Clear();
        (refreshTeamDel, isEmBattle) = (null, false);
    }
}
