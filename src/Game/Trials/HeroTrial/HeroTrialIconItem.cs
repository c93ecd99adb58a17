namespace Sixways.Game.Trials;

/// <summary>A hero in the trial's list, with the seconds that he has left.</summary>
public sealed class HeroTrialIconItem : Component
{
    private HeroItemCtrl icon = null!;
    private Badge time = null!;
    private SceneObject mark = null!;

    public void Init(HeroEntity hero, bool isChosen, Action<int> choose)
    {
        icon.Init(hero.Id);
        icon.SetIconState(HeroManager.Instance.IsOwnHero(hero.Id));
        icon.SetBackFun(_ => choose(hero.Id));
        var seconds = HeroTrialManager.Instance.SecondsOf(hero.Id);
        time.Text = seconds > 0 ? $"{seconds}s" : "";
        mark.Active = isChosen;
    }
}
