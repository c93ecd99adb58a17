using static BaseEntity.Types;

namespace Sixways.Game.Framework;

public static partial class GameUtil
{
    public const int BG_WIDTH = 102, DEBRIS_WIDTH = 96, DEBRIS_HEIGHT = 134;

    // By the number of the attack effect.
    private static readonly (string Sprite, string? NameKey)[] AttackEffects =
        [(NoSprite, null), ("skill_physic", "physical_attack"), ("skill_magic", "magic_attack"), ("skill_sacred", "sacred_attack")];

    /// <summary>Writes the item's name in the colour of its quality.</summary>
    public static void SetItemNameById(Label Lab, int id)
    {
        Lab.Text = GetItemNameById(id);
        Lab.Colour = GetItemQualityColor(id).Readable();
    }

    public static void Dye(Label? label, string colorStr) => label?.Colour = WQUtility.HexToColor(colorStr);

    /// <summary>Shows the item's frame, a diamond for fragments, in the size that the sprite has.</summary>
    public static void SetItemQualityBgById(Sprite? sprite, int id, int? quality = null)
    {
        if (sprite is not null && ShownRows.Item(id) is { } item)
            ShowFrame(sprite, quality ?? Math.Max(item.Quality, 1), IsDebris(item));
    }

    public static void SetItemQualityByQuality(Sprite? sprite, int quality, int height = BG_WIDTH, int width = BG_WIDTH)
    {
        if (sprite is null)
            return;
        ShowFrame(sprite, quality, isFragment: false);
        (sprite.Width, sprite.Height) = (width, height);
    }

    /// <summary>The diamond is painted into a square; the size is that of the diamond alone.</summary>
    public static void SetDebrisQualityBg(Sprite? sprite, int quality, int height = DEBRIS_HEIGHT, int width = DEBRIS_WIDTH)
    {
        if (sprite is null)
            return;
        ShowFrame(sprite, quality, isFragment: true);
        (sprite.Width, sprite.Height) = (width * BG_WIDTH / DEBRIS_WIDTH, height * BG_WIDTH / DEBRIS_HEIGHT);
    }

    public static void SetGrayQualityBg(Sprite sprite) => ShowFrame(sprite, 0, sprite.SpriteName.Contains("piece"));

    /// <summary>Shows the item's icon in the size that the template gave the sprite; every atlas knows every icon.</summary>
    public static void SetIcon(Sprite? icon, int type, float scale = 1)
    {
        if (icon is null)
            return;
        icon.SpriteName = GetItemIconOfId(type) is { Length: > 0 } name ? name : "item_" + type;
        if (scale != 1)
            icon.Transform.LocalScale = new(scale);
    }

    public static void SetCostIcon(Sprite icon, int type) => icon.SpriteName = "item_" + type;

    public static void SetCostIcon(Sprite icon, IReadOnlyList<CostInfo>? costInfo) =>
        icon.SpriteName = costInfo is [var first, ..] ? "item_" + first.Type : NoSprite;

    public static void SetCostIcon(Sprite icon, IReadOnlyList<RewardInfo>? costInfo) =>
        icon.SpriteName = costInfo is [var first, ..] ? "item_" + first.Type : NoSprite;

    /// <summary>
    /// Shows a piece of a guild's badge, or tints it. <paramref name="sort"/> counts from 1; no such piece shows nothing.
    /// </summary>
    public static void SetIcon(Sprite ui, SocietyLogoType type, int sort, bool isIcon)
    {
        var resource = ShownRows.BadgePiece(type, sort - 1)?.Resource;
        if (isIcon)
            ui.SpriteName = resource ?? NoSprite;
        else
            ui.Colour = resource is null ? Colour.White : WQUtility.HexToColor(resource);
    }

    public static Texture? GetTexture(string textureName) => ResourceManager.Instance.Load<Texture>(textureName);

    /// <summary>Loads a picture by short name; a missing one leaves the widget as it is and gives null.</summary>
    public static Picture? SetTexture(Picture? ob, string? tex, bool isMakePixelPerfect = false)
    {
        if (ob is null || tex is null)
            return null;
        if (!ob.Load(tex))
        {
            WQDebug.Log($"Picture {tex} cannot be loaded.");
            return null;
        }
        if (isMakePixelPerfect)
            ob.SizeToPicture();
        return ob;
    }

    public static Picture? SetTexture(SceneObject? ob, string? tex, bool isMakePixelPerfect = false) =>
        SetTexture(ob?.Get<Picture>(), tex, isMakePixelPerfect);

    public static void SetIconTexture(Picture? ob, string textureName, bool isGray = false)
    {
        if (SetTexture(ob, textureName) is { } picture)
            (picture.Colour, picture.Grey) = (Colour.White, isGray);
    }

    public static void GetTeamChapterBossIcon(Picture tex, int chapterId) => SetTexture(tex, "teamChapterBoss_" + chapterId);

    public static void SetAttackEffectTypeIconAndName(Sprite icon, Label nameLab, AttackEffectType type)
    {
        if (!Enum.IsDefined(type))
            return;
        var (sprite, nameKey) = AttackEffects[(int)type];
        icon.SpriteName = sprite;
        nameLab.Text = nameKey is null ? "" : LanguageTool.GetText(nameKey);
    }

    public static void SetHeroOccupation(Sprite ui, HeroType type) => ui.SpriteName = "occupation_" + (int)type;

    public static void SetCampNameLab(Label campLab, int camp) =>
        (campLab.Colour, campLab.Text) = (GetCampColor(camp), GetHeroCampName(camp));

    /// <summary>The camp's mark is painted in its colour already; only the border is tinted.</summary>
    public static void SetCampSprite(Sprite iconSpr, int camp, Sprite? border = null)
    {
        (iconSpr.SpriteName, iconSpr.Colour) = (GetCampSpriteName(camp), Colour.White);
        border?.Colour = GetCampColor(camp);
    }

    private static void ShowFrame(Sprite sprite, int quality, bool isFragment) =>
        (sprite.SpriteName, sprite.Colour, sprite.Gradient) = (QualityLook.Of(quality).FrameSprite(isFragment), Colour.White, null);
}
