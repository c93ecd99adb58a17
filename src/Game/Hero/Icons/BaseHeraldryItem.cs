namespace Sixways.Game.Hero;

/// <summary>One rune slot of a hero: in colour when inlaid, grey while empty, with a red dot when the bag can fill it.</summary>
public class BaseHeraldryItem : Pressable
{
    public int heraldryId { get; private set; }

    /// <summary>The slot's number, from 1.</summary>
    public int sort { get; private set; }

    /// <summary>The slot is empty.</summary>
    public bool canInlay { get; private set; }

    public bool Selected { get; set => Set(ref field, value); }

    /// <param name="index">The slot, counted from 0.</param>
    /// <param name="grade">The slots of grades that the hero has passed are full, those of later ones empty.</param>
    public void Init(int index, HeroInfo info, int rune, int grade, Action? clickDel = null)
    {
        (sort, heraldryId) = (index + 1, rune);
        canInlay = grade == info.grade ? info.GetHeraldrys(sort) < 1 : grade > info.grade;
        Red = grade == info.grade && canInlay && GotoFucManager.Instance.IsLevelFull(WndType.Rune)
            && (KnapsackManager.Instance.GetItemNum(rune) > 0 || HeroManager.Instance.IsHeraldryCostInfoEnough(rune));
        if (clickDel != null)
            SetClick(clickDel);
        Refresh();
    }

    protected override void ComposeBody()
    {
        var picture = Part<ItemPicture>("rune", 0, 0, Width, Height);
        var known = HeroManager.Instance.GetHeraldryConfigById(heraldryId) != null;
        picture.Show(known ? GameUtil.GetItemIconOfId(heraldryId) : "", known ? GameUtil.GetItemQuality(heraldryId) : 0);
        (picture.Grey, picture.Selected) = (canInlay, Selected);
    }
}
