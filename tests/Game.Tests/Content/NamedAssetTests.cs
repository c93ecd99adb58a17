/*
 * Gathers the picture and sound names from the rows of the packaged tables and looks each up in
 * the sprite index or among the sound files. xUnit builds the class anew for each test, so each
 * has a headless application of its own, closed by Dispose.
 */
namespace Sixways.Game.Tests.Content;

/// <summary>Other steps of the build make pictures and sounds, so only the finished content shows whether rows name real ones.</summary>
public sealed class NamedAssetTests : IDisposable
{
    private static readonly PackagedTables Shipped = PackagedTables.Shipped;

    private readonly Application app = Application.Headless();

    public void Dispose() => app.Dispose();

    [Fact]
    public void EveryPictureThatARowNamesIsPainted()
    {
        // Empty names stay in, so a row without a picture fails unless the index knows the empty
        // name. Monsters have no icon column here: model 12 would need "monster_12".
        string[] names =
        [
            .. Shipped.Load<GameConfigItem>().Root.Select(row => row.Icon),
            .. Shipped.Load<GameConfigHero>().Root.Select(row => row.Icon),
            .. Shipped.Load<GameConfigIcon>().Root.Select(row => row.FileName),
            .. Shipped.Load<GameConfigIconFrame>().Root.Select(row => row.Pic),
            .. Shipped.Load<GameConfigSkillLevel>().Root.Select(row => row.Icon),
            .. Shipped.Load<GameConfigTalentLevel>().Root.Select(row => row.Icon),
            .. Shipped.Load<GameConfigFunction>().Root.Select(row => row.FunctionIcon),
            .. Shipped.Load<GameConfigFullStarStrategy>().Root.Select(row => row.Icon),
            .. Shipped.Load<GameConfigMonster>().Root.Select(row => $"monster_{row.ModelId}"),
        ];

        var missing = string.Join(' ', names.Distinct().Where(name => !SpriteIndex.Has(name)));
        // The names serve as the message, so one run shows all that are missing.
        Assert.True(missing == "", missing);
    }

    [Fact]
    public void EverySoundThatARowNamesIsThere()
    {
        // OfType drops the rows that have no sound entry; a missing single sound becomes null
        // further down.
        var skillSounds = Shipped.Load<GameConfigSkillLevel>().Root.Select(row => row.SkillSound).OfType<BaseEntity.Types.SkillSound>();
        string?[] names =
        [
            .. Shipped.Load<GameConfigModel>().Root.SelectMany(row => row.HeroViewAudio.Append(row.DieAudio)),
            .. Shipped.Load<GameConfigChapter>().Root.Select(row => row.SceneMusic),
            .. skillSounds.SelectMany(sounds => sounds.AttackSound.Append(sounds.BeAttackSound)).Select(sound => sound?.SoundName),
        ];
        var files = Directory.GetFiles(Path.Combine(Resources.Folder, "sounds"), "*", SearchOption.AllDirectories);

        // Null and empty mean "no sound" and are allowed. Files count by bare name, without
        // folder, extension or case.
        Assert.Empty(names.Except([null, "", .. files.Select(Path.GetFileNameWithoutExtension)], StringComparer.OrdinalIgnoreCase));
    }
}
