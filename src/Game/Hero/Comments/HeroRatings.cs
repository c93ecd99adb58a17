namespace Sixways.Game.Hero;

/// <summary>How good a hero's skills, attack and survival are, each from 0 to 100 with its letter, and where the hero is of use.</summary>
public sealed class HeroRatings : Component
{
    private const float Full = 100;

    private Progress[] bars = [];
    private Label[] letters = [];
    private Label uses = null!;

    public void Show(HeroEntity row)
    {
        foreach (var (place, rating) in new[] { row.SkillAbility, row.AttackAbility, row.LiveAbility }.Index())
        {
            (bars[place].Value, bars[place].Text) = (rating / Full, $"{rating}");
            letters[place].Text = GameUtil.GetHeroAbilityQuality(rating);
        }
        uses.Text = GameUtil.GetHeroRecommend(row.Recommend).Replace("/", ", ");
    }
}
