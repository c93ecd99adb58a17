namespace Sixways.Game.Hero;

/// <summary>A small face with the hero's quality, and a plus for one who is still to be won.</summary>
public sealed class HeroFateHeroItem : HeroItemCtrl
{
    private const float PlusShare = .4f;

    private bool showsAdd;

    public void Init(int heroId, bool isShowAdd)
    {
        showsAdd = isShowAdd;
        SetInfo(heroId, 0, 0, 0);
    }

    protected override void Compose()
    {
        base.Compose();
        if (showsAdd)
            DrawSquare("addIcon", "sign_plus", Width / 3f, -Height / 3f, Width * PlusShare);
    }
}
