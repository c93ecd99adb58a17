namespace Sixways.Game.Summit;

/// <summary>What the knockout pays for the rank in either bracket.</summary>
public sealed class UIOutGameRewardPanel : SummitScreen
{
    private const int KingTab = 0, MasterTab = 1, LordsOfABracket = 32;

    private SubTabs pages = null!;
    private UIEndlessList bands = null!;

    public static void Create() => Create<UIOutGameRewardPanel>("OutGameRewardPanel").pages.Index = MasterTab;

    /// <summary>One table has the bands of both brackets. Those of the masters go on behind the kings'.</summary>
    protected override void DrawState()
    {
        var isKing = pages.Index == KingTab;
        var rows = ArenaManager.Instance.GetRankRewardListByType(RankType.OutMasterGameRank)
            .Where(band => band.RankStart <= LordsOfABracket == isKing)
            .Select(band => isKing
                ? band
                : new(band) { RankStart = band.RankStart - LordsOfABracket, RankEnd = band.RankEnd - LordsOfABracket });
        bands.Show([.. rows], (RankingRewardItem item, RankRewardEntity band) => item.SetInfo(band));
    }
}
