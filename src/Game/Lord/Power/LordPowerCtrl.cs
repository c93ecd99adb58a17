/*
 * Shows the lord's power as LordPowerManager holds it and sends the two requests that raise it.
 * Training gathers exp for the stars of the present quality; once all of them are lit, a break
 * leads to the next quality. DrawState reads the manager afresh for the stars, the break, the
 * prices and the skills of the open tab. The handlers of the replies change none of that state and
 * only give tips, sounds and effects.
 */
namespace Sixways.Game.Lord;

/// <summary>The screen of the lord's power: training for stars, breaking through, and the skills of all qualities.</summary>
public sealed class LordPowerCtrl : UIComponent
{
    /// <summary>
    /// Sent as the "type" of a training request, which carries no count of trainings.
    /// </summary>
    private const int Once = 0, ToNextStar = 1;

    private HeroView heroView = null!;
    private Stars stars = null!;
    private Progress starExp = null!, luckyExp = null!;
    private PriceButton starUpBtn = null!, oneKeyBtn = null!, breakBtn = null!;
    private SubTabs skillTabs = null!;
    private UIEndlessList skills = null!;
    private Label title = null!, nextskill = null!, currQuality = null!, nextQuality = null!, chance = null!;
    private SceneObject training = null!, starMax = null!, breaking = null!, qualityMax = null!, needsStars = null!;
    private Particles trainEff = null!, starEff = null!;

    private static LordPowerManager Power => LordPowerManager.Instance;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    private static bool HasAllStars => Power.powerStar >= Power.PowerStarCount;

    [Function(WndType.LordPower)]
    public static LordPowerCtrl Create()
    {
        var screen = Create<LordPowerCtrl>("LordPowerPanel");
        screen.heroView.ShowLord();
        return screen;
    }

    protected override void DrawState()
    {
        var (quality, star) = (Power.powerQuality, Power.powerStar);
        ShowQuality(title, quality);
        (stars.Of, stars.Lit) = (Power.PowerStarCount, star);
        (training.Active, starMax.Active) = (!HasAllStars, HasAllStars);
        // powerStarExp counts from the start of the quality, so the exp of the stars already lit
        // is taken off: 250 gathered with 200 for those stars leaves 50 on the bar. Max keeps the
        // bar from going below zero.
        var gained = Math.Max(0, (long)Power.powerStarExp - Power.GetLevelToatalExpWithStar(quality, star));
        // A star without a row falls back to the row of quality 1, star 1, so the 0 is used only
        // if that row is missing too.
        starExp.Show(gained, Power.GetLordPowerStarEntity(quality, star + 1)?.Exp ?? 0);
        ShowBreak();
        ShowPrices();
        SetSkillDesc(skillTabs.Index);
    }

    private static void ShowQuality(Label label, int quality) =>
        (label.Text, label.Colour) = (LordPowerSkillDescItem.TitleOf(quality), LordPowerSkillDescItem.ColourOf(quality));

    private void ShowBreak()
    {
        (breaking.Active, qualityMax.Active) = (Power.NextQuality != null, Power.NextQuality == null);
        // At the highest quality there is nothing to compare, so the labels and the lucky bar
        // below are left untouched.
        if (Power.NextQuality is not { } next)
            return;
        ShowQuality(currQuality, Power.powerQuality);
        ShowQuality(nextQuality, next.Quality);
        luckyExp.Value = (float)Power.powerLucky / LordGrowth.Certain;
        luckyExp.Text = LanguageTool.GetText("lord_power_break_lucky_val_title", Power.powerLucky) + "%";
        chance.Text = LanguageTool.GetText("lord_power_chance", LordGrowth.BreakChance(next, Power.powerLucky));
        // The button itself keeps its price: one saves for it while the stars are still missing.
        needsStars.Active = breakBtn.Grey = !HasAllStars;
    }

    private void ShowPrices()
    {
        // The first entry alone prices a training; with an empty list both buttons keep what they
        // showed before.
        if (GlobalConfig.Instance.LordPowerStarUpCost1 is [var forTraining, ..])
        {
            // The exp still missing for the next star is turned into whole trainings, rounded up
            // because a part of one cannot be bought: 250 missing at 100 a training makes 3, and
            // the one-key button shows three times the single price.
            var missing = Power.GetLevelToatalExpWithStar(Power.powerQuality, Power.powerStar + 1) - Power.powerStarExp;
            var (trainings, owned) = ((long)MathF.Ceiling(missing / LordGrowth.ExpOfATraining), Bag.GetItemNum(forTraining.Type));
            starUpBtn.Show(forTraining.Type, forTraining.Num, owned);
            oneKeyBtn.Show(forTraining.Type, forTraining.Num * trainings, owned);
        }
        breakBtn.Show(Power.NextQuality?.SurmountCost ?? []);
    }

    private void SetSkillDesc(int type)
    {
        var qualities = Enumerable.Range(1, GlobalConfig.Instance.lordPowerMaxQuality).ToList();
        skills.Show(qualities, (LordPowerSkillDescItem row, int quality) => row.Init(quality, type));
        // The list begins at quality 1, so quality 3 is opened at index 2.
        skills.OpenAt(qualities.IndexOf(Power.powerQuality));
        // Picks the star whose skill is previewed. If a quality has 5 stars, quality 2 with 3 lit
        // previews its star 4, and with all 5 lit it previews star 1 of quality 3. At the highest
        // quality with all stars lit there is no quality to show, and the text is emptied.
        var (nextOf, nextStar) = HasAllStars ? (Power.NextQuality?.Quality, 1) : (Power.powerQuality, Power.powerStar + 1);
        nextskill.Text = nextOf is { } shown
            ? $"[{Palette.Honey.Hex}]{LanguageTool.GetText("lord_power_next_star")}[-]{Power.GetPowerSkillDesc(shown, type, nextStar)}"
            : "";
    }

    private void OnStarUp() => Train(starUpBtn, Once);

    private void OnOneKey() => Train(oneKeyBtn, ToNextStar);

    private void Train(Button button, int type)
    {
        // Read before the request goes out, because OnTrained needs the old count to tell a new
        // star from mere exp.
        var before = Power.powerStar;
        if (HasAllStars)
            WeakTipCtrl.CreateTip("lord_power_star_max");
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(GlobalConfig.Instance.LordPowerStarUpCost1))
            button.SendOnce(new SocketIOCommand(this, NetProtocol.ON_LORD_POWER_STAR, _ => OnTrained(before)) { ["type"] = type }.Send);
    }

    private void OnTrained(int starsBefore)
    {
        if (Power.powerStar > starsBefore)
            Celebrate();
        else
        {
            trainEff.Play();
            AudioManager.Instance.PlaySound("equipStrengthen");
        }
    }

    /// <summary>
    /// Missing stars are refused before the cost is looked at, so nobody is sent to gather items
    /// for a break that is not open yet. At the highest quality a click does nothing.
    /// </summary>
    private void OnBreak()
    {
        if (!HasAllStars)
            WeakTipCtrl.Refuse(Refused.PowerStarsMissing);
        else if (Power.NextQuality is { } next && KnapsackManager.Instance.IsItemEnoughWithTip(next.SurmountCost))
            breakBtn.SendOnce(new SocketIOCommand(this, NetProtocol.ON_LORD_POWER_BREAK, OnBroken).Send);
    }

    /// <summary>
    /// The reply tells only how the attempt went: a result of 1 is a success, and any other value
    /// gives the failure tip without a celebration.
    /// </summary>
    private void OnBroken(JsonValue reply)
    {
        var succeeded = GameUtil.GetServerJsonToData(reply, NetCall.ON_LORD_POWER_BREAK_INFO).GetInt("result") == 1;
        WeakTipCtrl.CreateTip(succeeded ? "artifact_breach_success" : "artifact_breach_fail");
        if (succeeded)
            Celebrate();
    }

    private void Celebrate()
    {
        starEff.Play();
        AudioManager.Instance.PlaySound("qualityUp");
        heroView.Rejoice();
    }
}
