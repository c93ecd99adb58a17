using System.Runtime.InteropServices;

namespace Sixways.Game.Teams;

/// <summary>
/// A screen on which the player puts heroes from a list onto the places of a line-up, moves them about and takes them off again. What is
/// derived from it says which places are open and how many heroes may stand, loads the line-up, and decides what becomes of it.
/// </summary>
public abstract class EmbattleBase : HeroBoard
{
    /// <summary>The screen's margin, from its middle.</summary>
    private const float TableLeft = -616;

    /// <summary>What a lord of full size takes up with some air around; he is never shown smaller or larger than these shares.</summary>
    private const float LordsRoom = 430, SmallestLord = 0.55f, LargestLord = 0.8f;

    /// <summary>A hero's id or 0 for each place.</summary>
    protected readonly List<int> upBattleList = [];

    private LineUpPlan plan = null!;
    private UIEndlessList endless = null!;
    private Fact sword = null!, allowBattleNum = null!;
    private SceneObject listArea = null!;
    private HeroView lordPos = null!;
    private List<HeroInfo> heroList = [];

    protected sealed override IReadOnlyList<TeamEmbattlePitCtrl> Pits => plan.pits;

    protected sealed override SceneObject ListArea => listArea;

    /// <summary>The open places from 1 on, the best first.</summary>
    protected abstract IReadOnlyList<int> OpenPits { get; }

    protected abstract int MostHeroes { get; }

    /// <summary>A hero whom this line-up can't have; 0 for none.</summary>
    protected virtual int mBanheroId => 0;

    /// <summary>Those who may stand here, strongest first, whether they do or not.</summary>
    protected IEnumerable<HeroInfo> Candidates => HeroManager.Instance.GetHeroInfoList().Where(hero => hero.heroId != mBanheroId);

    protected int NumberOfTeam => upBattleList.Count(hero => hero > 0);

    protected bool IsAnyBodyInTeam() => NumberOfTeam > 0;

    protected bool IsHasCanUpHero() => NumberOfTeam < MostHeroes && heroList.Count > 0;

    /// <summary>Takes over a saved line-up. Whoever has left the roster, is barred or stands on a closed place is taken off.</summary>
    protected void Load(IReadOnlyList<int>? saved)
    {
        upBattleList.Clear();
        upBattleList.AddRange(Pits.Select((_, place) => saved?.ElementAtOrDefault(place) is { } hero && MayStand(hero, place) ? hero : 0));
        plan.Open(OpenPits);
        lordPos.ShowLord();
        // The lord stands in the middle of what the roads leave free, and as tall as it allows.
        var room = plan.Left - TableLeft;
        lordPos.Transform.LocalPosition = lordPos.Transform.LocalPosition with { X = TableLeft + room / 2 };
        lordPos.Transform.LocalScale = new(Math.Clamp(room / LordsRoom, SmallestLord, LargestLord));
        Stale();
    }

    /// <summary>The strongest heroes on the best places.</summary>
    protected virtual void Fill() => Place(Candidates);

    /// <summary>The first of these heroes, each on the best place that is left.</summary>
    protected void Place(IEnumerable<HeroInfo> heroes) => Place(heroes, OpenPits);

    protected void Place(IEnumerable<HeroInfo> heroes, IEnumerable<int> pits)
    {
        CollectionsMarshal.AsSpan(upBattleList).Clear();
        foreach (var (pit, hero) in pits.Take(MostHeroes).Zip(heroes))
            upBattleList[pit - 1] = hero.heroId;
        Stale();
    }

    /// <summary>A play of <see cref="PvpPlayId"/>.</summary>
    protected abstract int PlayId { get; }

    /// <summary>What all who will fight are worth: the number that the battle will show.</summary>
    protected long Power => HeroManager.Instance.PowerOf(upBattleList, PlayId);

    protected virtual void SetBattleSword() => sword.Value = $"{Power:N0}";

    protected override void DrawState()
    {
        UpdateUpHeros();
        foreach (var pit in Pits)
            pit.SetHeroInfo(upBattleList[pit.sort - 1]);
        allowBattleNum.Value = $"{NumberOfTeam}/{MostHeroes}";
        SetBattleSword();
    }

    protected sealed override void DropOn(TeamEmbattlePitCtrl pit, int hero, int from)
    {
        if (from > 0)
            Swap(from - 1, pit.sort - 1);
        else
            RefreshUP(hero, pit);
    }

    protected sealed override void TakeOff(int from)
    {
        upBattleList[from - 1] = 0;
        Stale();
    }

    private bool MayStand(int hero, int place) =>
        hero != mBanheroId && HeroManager.Instance.IsOwnHero(hero) && OpenPits.Contains(place + 1);

    private void UpdateUpHeros()
    {
        heroList = [.. Candidates.Where(hero => !upBattleList.Contains(hero.heroId))];
        endless.Show(heroList, (DragTeamController row, HeroInfo hero) => row.Show(hero.heroId, 0));
    }

    private void Swap(int one, int other)
    {
        (upBattleList[one], upBattleList[other]) = (upBattleList[other], upBattleList[one]);
        Stale();
    }

    /// <summary>Somebody from the list takes a place, and its former holder goes back.</summary>
    private void RefreshUP(int hero, TeamEmbattlePitCtrl pit)
    {
        if (!CheckCanUp(pit))
            return;
        upBattleList[pit.sort - 1] = hero;
        Stale();
    }

    private bool CheckCanUp(TeamEmbattlePitCtrl pit)
    {
        var can = pit.heroId > 0 || NumberOfTeam < MostHeroes;
        if (!can)
            WeakTipCtrl.CreateTip(LanguageConstant.TEAM_EMBATTLE_FULL_NEMBER);
        return can;
    }
}
