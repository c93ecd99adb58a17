namespace Sixways.Game.Battle;

/// <summary>One hero's damage and its share of the whole.</summary>
public sealed class BattleStatisticsItem : Component
{
    private HeroItemCtrl heroItem = null!;
    private Label nameLab = null!, hurtValue = null!, hurtValueRate = null!;
    private Progress hurtSlider = null!;
    private SceneObject mvpObj = null!;

    /// <param name="total">The damage of all heroes.</param>
    public void Init(int heroId, bool isLent, long damage, long total, bool isMvp)
    {
        var share = total > 0 ? (double)damage / total : 0;
        heroItem.ShowFighter(heroId, isLent);
        (nameLab.Text, hurtValue.Text, hurtValueRate.Text) = (GameUtil.GetHeroName(heroId), $"{damage:N0}", $"{Math.Round(share * 100)}%");
        (hurtSlider.Value, mvpObj.Active) = ((float)share, isMvp);
    }
}
