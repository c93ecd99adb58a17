namespace Sixways.Game.Battle;

/// <summary>One hero's damage and its share of the whole.</summary>
public sealed class BattleStatisticsItem : Component
{
    private HeroItemCtrl heroItem = null!;
    private Label nameLab = null!, hurtValue = null!, hurtValueRate = null!;
    private Progress hurtSlider = null!;
    private SceneObject mvpObj = null!;

    /// <param name="share">Of the whole damage, in per cent.</param>
    public void Init(int heroId, bool isLent, long damage, decimal share, bool isMvp)
    {
        heroItem.ShowFighter(heroId, isLent);
        (nameLab.Text, hurtValue.Text, hurtValueRate.Text) = (GameUtil.GetHeroName(heroId), $"{damage:N0}", $"{share:0}%");
        (hurtSlider.Value, mvpObj.Active) = ((float)share / 100, isMvp);
    }
}
