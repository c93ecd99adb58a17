/*
 * Exercises what the game makes from its resources: music and sounds, models and effects named in
 * the tables, pooled rows and battle entities, and screen captures. The tests hand things back
 * twice, ask for unknown names or let callbacks fail, then check that the managers still give out
 * the right objects. Steps between the calls let work that is spread over frames go on.
 */
namespace Sixways.Game.Tests.Data;

public sealed class ResourceTests : HeadlessTest
{
    private const string Coin = ConstantPrefab.gold;

    private static AudioManager Audio => AudioManager.Instance;

    [Fact]
    public void OfTwoPiecesOfMusicTheLastPlaysAndTheSwitchIsObeyed()
    {
        var pieces = ResBinder.m_mapData.Where(row => row.Value.StartsWith("Sounds/Music/")).Select(row => row.Key).ToArray();
        Audio.SetMusic(pieces[0]);
        App.Step(6);
        // The second piece comes six steps after the first, in capitals. The unknown name that
        // follows must not stop it.
        Audio.SetMusic(pieces[1].ToUpperInvariant());
        Audio.SetMusic("no such music");
        App.Step(20);
        Assert.Equal((pieces[1], true, true), (Audio.Music.Clip!.Name.ToLowerInvariant(), Audio.Music.IsPlaying, Audio.Music.Loop));

        SessionManager.GetInstance().SetMusicOn(false);
        // While the music is off, the piece is only remembered. Unmuting below then plays it
        // without another SetMusic.
        Audio.SetMusic(pieces[0]);
        App.Step(20);
        Assert.False(Audio.Music.IsPlaying);
        Audio.SetMusicMute(false);
        Assert.Equal((pieces[0], true), (Audio.Music.Clip!.Name.ToLowerInvariant(), Audio.Music.IsPlaying));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void SoundsFollowTheirSwitch(bool isOn)
    {
        SessionManager.GetInstance().SetSoundOn(isOn);
        Audio.PlaySound("reward_tip");
        Audio.PlaySound("no such sound");
        Assert.Equal(isOn, Audio.Sound.IsPlaying);
    }

    [Fact]
    public void EveryModelAndEffectOfTheTablesCanBeMade()
    {
        var (views, holder) = (ViewManager.Instance, SceneObject.Create("holder"));
        views.Init();
        foreach (var form in new[] { "", "HeroView", "UIHero" })
        {
            Assert.All(Tables.Load<GameConfigModel>().Root, row => Assert.NotNull(views.CreateUIModel(row.Id, holder, 130, "UI3D", form)));
            Assert.All(holder.All<Model>(), model => Assert.Equal("UI3D", model.Object.Layer));
        }
        // Collecting the paths, not just a count, makes a failure name the effects that could not
        // be made.
        Assert.Empty(views.GetEffectDic().Values.Where(row => views.CreateParticleUI(row.Path, holder) is null).Select(row => row.Path));
        Assert.Null(views.CreateModel(-1));
    }

    [Fact]
    public void AListRefillsFromItsPoolInOrderAndWithoutDeadRows()
    {
        var (list, row) = (SceneObject.Create("list"), SceneObject.Create("row"));
        var pool = ObjectPool.Create(row);
        var (a, b, c) = (pool.GetItem(list)!, pool.GetItem(list)!, pool.GetItem(list)!);
        c.Transform.LocalScale = new Vector3(3);
        pool.RecycleItem(c);
        // Recycling twice must put the row into the pool once, or two callers would get the same
        // object.
        pool.RecycleItem(c);
        pool.RecycleItems();
        a.Destroy();

        // The pool gives the rows out in the order of their return: c came first, then b with the
        // rest. The destroyed a is passed over, and c has its scale of 3 reset to 1.
        Assert.Equal([c, b], new[] { pool.GetItem(list), pool.GetItem(list) });
        Assert.Equal([c, b], list.Children);
        Assert.Equal((Vector3.One, 2, false), (c.Transform.LocalScale, pool.ActiveCount(), row.Active));
        Assert.True(pool.GetItem(list).Alive());
    }

    [Theory]
    [InlineData(0, 20)]
    [InlineData(7, 25)]
    public void TheBattlePoolKeepsTwentyOfAKindButEveryMonster(int id, int kept)
    {
        var coins = Enumerable.Range(0, 25).Select(_ => EntityMgr.LoadEntity(Coin)!).ToList();
        coins.ForEach(coin => EntityMgr.ReclaimObject(Coin, coin, id));
        // The first coin is handed back a second time. It is out of the pool after LoadEntity, so
        // clearing the cache must spare it. A second entry would get it destroyed.
        EntityMgr.ReclaimObject(Coin, coins[0], id);
        App.Step(7);
        Assert.Equal(kept, coins.Count(coin => coin.Alive()));
        Assert.Same(coins[0], EntityMgr.LoadEntity(Coin));

        EntityMgr.ClearCacheEntities();
        Assert.Equal([coins[0]], coins.Where(coin => coin.Alive()));
    }

    [Fact]
    public void OneCaptureRunsAtATimeAndAFailingCallbackBlocksNoLaterOne()
    {
        List<string> taken = [];
        CaptureScreen.Instance.Capture((_, _) => throw new IOException("broken"), "first");
        // The first capture is still pending, so this request is dropped and its name never
        // reaches the list.
        CaptureScreen.Instance.Capture((_, name) => taken.Add(name), "ignored");
        App.Step();
        CaptureScreen.Instance.Capture((picture, name) => taken.Add($"{name} {CaptureScreen.ScaleTexture(picture, 32, 18).Width}"), "next");
        App.Step();
        Assert.Equal(["next 32"], taken);
        ExpectErrors("broken");
    }
}
