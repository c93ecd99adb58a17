namespace Sixways.Game.Hero;

/// <summary>A hero's face in the frame of its quality, and nothing else.</summary>
public sealed class HeroIconItem : Block
{
    private HeroEntity? config;

    public HeroIconItem() => Size = new(88);

    public static HeroIconItem Create() => SceneObject.Create("HeroIconItem", Interface.EnsureRoot()).Add<HeroIconItem>();

    public void SetInfo(HeroEntity row) => Set(ref config, row);

    protected override void Compose() =>
        Part<ItemPicture>("face", 0, 0, Width, Height)
            .Show(config == null ? "" : GameUtil.GetHeroIcon(config.Id), (int?)config?.Quality ?? 0);
}
