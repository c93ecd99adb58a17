/*
 * Replays short scripts of player actions and fails if one leads to a complaint again. Each case
 * is a pair: a sentence that says what once went wrong, and the script that led there. StaysMended
 * puts a starting line in front and gives the whole to Find.Try, which plays it line by line
 * through a Walk. A ComplaintException on the way comes back as a Find and fails the case; null
 * means that the script ran to its end. Any other exception passes through and fails the test
 * directly.
 */
namespace Sixways.Game.Tests.Restless;

/// <summary>What wanderers have found, where a short script is the smallest test that shows it.</summary>
public sealed class FoundOnceTests
{
    /// <summary>
    /// The first argument is only used in the failure message, after "Again, ", so it should read
    /// on from there. The second is a raw string: the indentation up to its closing quotes is
    /// stripped, and each remaining line is one step. Order and repetition are part of a case.
    /// Where slow stands before two presses and answer after them, the title speaks of a second
    /// press made before the first answer is known, so moving one of these lines changes what is
    /// tested. Equal lines in a row are separate presses, as in the study that is sped up too
    /// often.
    /// </summary>
    [Theory]
    [InlineData("a blessing is kept in the frame in which another one has been bought", """
        console tower 3
        open 27
        quick MagicTowerAttrSelectPanel/DialogFrame/2/sureBtn
        answer MagicTowerAttrSelectPanel/DialogFrame/keepBtn
        """)]
    [InlineData("a chest of the prayers is opened again before the screen knows of the first time", """
        console day 38
        open 130
        slow
        quick ActivityPrayPanel/Tip/allProgress/chest0
        wait 3
        quick ActivityPrayPanel/Tip/allProgress/chest0
        answer
        """)]
    [InlineData("the sale's basket holds more than an earlier order has left", """
        console day 36
        home
        press MainMenuPanel/top/outGrid/moreEvents/button
        press MainMenuPanel/top/outGrid/moreEvents/tray/ElevenMallPanelCtrl
        press ElevenMallPanel/Window/goodsGrid/view/rows/1/buyObj/more
        press ElevenMallPanel/Window/goodsGrid/view/rows/3/buyObj/more
        slow
        press ElevenMallPanel/Paper/orderBtn
        wait 5
        press ConfirmDlgTwo/frame/confirmBtn
        wait 5
        press ElevenMallPanel/TitleBar/close
        wait 5
        press MainMenuPanel/top/outGrid/moreEvents/button
        press MainMenuPanel/top/outGrid/moreEvents/tray/ElevenMallPanelCtrl
        wait 5
        press ElevenMallPanel/Window/goodsGrid/view/rows/1/buyObj/more
        press ElevenMallPanel/Window/goodsGrid/view/rows/3/buyObj/more
        answer
        wait 10
        escape
        press ElevenMallPanel/Paper/orderBtn
        press ConfirmDlgTwo/frame/confirmBtn
        """)]
    [InlineData("a team is left again by a question that was asked before the first answer", """
        open 45
        press TeamChapterPanel/createBtn
        press MyTeamPanel/captainBtns/battleBtn
        press ConfirmDlgTwo/frame/confirmBtn
        press TeamCopyArrayPanel/table/closeBtn
        quick ConfirmDlgTwo/frame/confirmBtn
        escape
        quick ConfirmDlgTwo/frame/confirmBtn
        wait 5
        """)]
    [InlineData("the end of a war leaves the question whether to leave the team that it has ended", """
        open 18
        press SocietyListWnd/Window/list/view/rows/2/joinBtn
        home
        console war
        open 50
        press SocietyWarPanel/map/land/9/iconSpr
        press SocietyWarPointPanel/frame/btn
        escape
        console wait 7046
        wait 30
        press ConfirmDlgTwo/frame/confirmBtn
        """)]
    [InlineData("the Big Wheel stands still for ever when it was opened again before the last spin's answer", """
        console day 20
        home
        press MainMenuPanel/top/outGrid/moreEvents/button
        press MainMenuPanel/top/outGrid/moreEvents/tray/DiamondTurntablePanel
        press DiamondTurntablePanel/rechargeBtnInfo
        press ShopPanel/tabs/cards
        press ShopPanel/monthCtrl/month/buyBtn
        press ConfirmDlgTwo/frame/confirmBtn
        slow
        quick DiamondTurntablePanel/oneBtnInfo
        quick DiamondTurntablePanel/TitleBar/close
        wait 5
        press MainMenuPanel/top/outGrid/moreEvents/button
        quick MainMenuPanel/top/outGrid/moreEvents/tray/DiamondTurntablePanel
        wait 5
        quick DiamondTurntablePanel/oneBtnInfo
        answer
        wait 60
        press DiamondTurntablePanel/oneBtnInfo
        wait 60
        """)]
    [InlineData("six cards that all lie open are dealt anew, and again when the table is opened before the answer", """
        console day 20
        home
        press MainMenuPanel/top/outGrid/moreEvents/button
        press MainMenuPanel/top/outGrid/moreEvents/tray/HappyLotteryPanel
        press HappyLotteryPanel/selectRewardCtrl/Window/groups/view/rows/0/rewardList/view/rows/0
        press HappyLotteryPanel/selectRewardCtrl/Window/groups/view/rows/1/rewardList/view/rows/0
        press HappyLotteryPanel/selectRewardCtrl/Window/groups/view/rows/1/rewardList/view/rows/1
        press HappyLotteryPanel/selectRewardCtrl/Window/groups/view/rows/2/rewardList/view/rows/0
        press HappyLotteryPanel/selectRewardCtrl/Window/groups/view/rows/2/rewardList/view/rows/1
        press HappyLotteryPanel/selectRewardCtrl/Window/groups/view/rows/2/rewardList/view/rows/2
        press HappyLotteryPanel/selectRewardCtrl/selectSureBtn
        press HappyLotteryPanel/lotteryRewardCtrl/fastBtn
        press CostConfirmDlg_1/frame/okBtn
        wait 12
        slow
        press MaskLayer(Clone)/Veil
        wait 5
        press HappyLotteryPanel/TitleBar/close
        wait 5
        press MainMenuPanel/top/outGrid/moreEvents/button
        press MainMenuPanel/top/outGrid/moreEvents/tray/HappyLotteryPanel
        wait 5
        answer
        """)]
    [InlineData("no camp can fight after a checkpoint has been left", """
        open 61
        press RandomCheckpointPanel/battleBtn
        line-up
        press FightWnd/lineUpBar/startBtn
        home
        open 27
        press MagicTowerPanel/battleBtn
        press TeamEmbattlePanel/oneEmbattleBtn
        press TeamEmbattlePanel/saveEmbattleBtn
        press MagicTowerPanel/battleBtn
        press MagicTowerDifficulty/title/1/challengeBtn
        watch
        home
        """)]
    [InlineData("the back key leads from a line-up into the dark", """
        open 61
        press RandomCheckpointPanel/battleBtn
        escape
        press RandomCheckpointPanel/battleBtn
        home
        """)]
    [InlineData("a second guild is asked while the first one answers", """
        open 18
        quick SocietyListWnd/Window/list/view/rows/1/joinBtn
        answer SocietyListWnd/Window/list/view/rows/3/joinBtn
        """)]
    [InlineData("an artifact is forged with points that the bag no longer holds", """
        poor
        console give 10001 900000
        open 119
        press HeroDetailPanel/around/artifactObj/artifactBtn
        press ArtifactChoosePanel/DialogFrame/list/view/rows/0/left/equipBtn
        press HeroDetailPanel/around/artifactObj/artifactBtn
        press ArtifactPanel/tabs/forge
        press ArtifactPanel/pagesRoot/ArtifactPageStrength/frame/strengthBtn
        """)]
    [InlineData("a guild that was found by its name does not know in the list of all that the player has asked it", """
        open 18
        type SocietyListWnd/search Late
        press SocietyListWnd/searchBtn
        press SocietyListWnd/Window/list/view/rows/0/joinBtn
        type SocietyListWnd/search
        press SocietyListWnd/searchBtn
        press SocietyListWnd/Window/list/view/rows/0/joinBtn
        """)]
    [InlineData("a guild's notice of many emoji is refused", """
        open 18
        press SocietyListWnd/createBtn
        type SocietyCreateWnd/texts/Window/nameInput Late Lunch
        type SocietyCreateWnd/texts/Window/noticeInput 🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣🥣
        press SocietyCreateWnd/createBtn
        """)]
    [InlineData("a lord gives up a guild that somebody has joined while the question stood open", """
        open 18
        press SocietyListWnd/createBtn
        type SocietyCreateWnd/texts/Window/nameInput Late Lunch
        press SocietyCreateWnd/createBtn
        press SocietyMainPanel/hallBtn
        press SocietyHallPanel/information/leaveBtn
        console wait 7200
        press ConfirmDlgTwo/frame/confirmBtn
        """)]
    [InlineData("a third member is made vice leader", """
        console duty 2
        open 18
        press SocietyMainPanel/hallBtn
        press SocietyHallPanel/Tip/tabs/1
        press SocietyHallPanel/members/Window/list/view/rows/5/detailBtn
        press SocietyMemberDlg/frame/decisions/upBtn
        press SocietyHallPanel/members/Window/list/view/rows/5/detailBtn
        press SocietyMemberDlg/frame/decisions/upBtn
        """)]
    [InlineData("the guild boss's hour is set twice before the screen knows of the first time", """
        console duty 2
        open 60
        press SocietyStoryPanel/bossPanel/setTimeBtn
        slow
        quick SocietyStoryBossBoxPanel/frame/buyBtn
        wait 5
        quick SocietyStoryPanel/bossPanel/setTimeBtn
        wait 5
        quick SocietyStoryBossBoxPanel/frame/buyBtn
        answer
        wait 10
        """)]
    [InlineData("an attack is bought for a guild war that has ended while the question stood open", """
        console duty 0
        console societyBag 10014 30000
        console war
        open 50
        press SocietyWarPanel/front/attacks/addActBtn
        console war
        wait 15
        press CostConfirmDlg/frame/buttons/confirmBtn
        """)]
    [InlineData("a study is sped up more often than the day allows", """
        console duty 2
        console societyBag 10014 200000
        open 42
        press SocietyTechnologyPanel/Window/pages/2
        press SocietyTechnologyPanel/Window/list/view/rows/0/studyBtn
        console wait 86400
        press SocietyTechnologyPanel/Window/list/view/rows/0/studyBtn
        console wait 86400
        press SocietyTechnologyPanel/Window/list/view/rows/0/studyBtn
        console wait 86400
        press SocietyTechnologyPanel/Window/list/view/rows/0/studyBtn
        press SocietyTechnologyPanel/Window/list/view/rows/0/speedUpBtn
        press SocietyTechnologyAcceleratePanel/frame/0/useBtn
        press SocietyTechnologyAcceleratePanel/frame/0/useBtn
        press SocietyTechnologyAcceleratePanel/frame/0/useBtn
        press SocietyTechnologyAcceleratePanel/frame/0/useBtn
        press SocietyTechnologyAcceleratePanel/frame/0/useBtn
        press SocietyTechnologyAcceleratePanel/frame/0/useBtn
        press SocietyTechnologyAcceleratePanel/frame/0/useBtn
        press SocietyTechnologyAcceleratePanel/frame/0/useBtn
        press SocietyTechnologyAcceleratePanel/frame/0/useBtn
        press SocietyTechnologyAcceleratePanel/frame/0/useBtn
        press SocietyTechnologyAcceleratePanel/frame/0/useBtn
        """)]
    [InlineData("the emblem that has just paid for a talent in its dialog pays for the next level on the talents' own page", """
        poor
        console give 10001 900000
        console give 65011 1
        open 1
        slow
        quick MainHeroPanel/Window/skillGrid/view/rows/0/Well/118
        quick MainHeroTalentTips/DialogFrame/sheet/upLevelBtn
        quick MainHeroTalentTips/DialogFrame/close
        wait 3
        quick MainHeroPanel/ways/talentsBtn
        wait 3
        quick MainHeroTalentPanel/Window/mSkillLevelUpCtrl/upLevelBtn
        answer
        wait 10
        """)]
    [InlineData("a level's next chest is opened while the last one is", """
        press MainMenuPanel/signpost
        press StoryMapPanel/front/Tip/tabs/0
        press StoryMapPanel/pageCtrl/view/chapter_4/levels/4_1/stone
        slow
        quick StoryWaveChoosePanel/Window/boxes/box1
        answer StoryWaveChoosePanel/Window/boxes/box3
        wait 10
        """)]
    [InlineData("an overlord is honoured again before the screen knows of the first time", """
        console summit 9
        open 59
        press PeakGamePanel/overlord/figure
        slow
        quick GloriousTipPanel/infoPanel/Window/worShip
        answer GloriousTipPanel/infoPanel/Window/worShip
        wait 10
        """)]
    [InlineData("an errand is given up when its heroes have left while the question stood open", """
        open 17
        press PubPanel/grid/view/rows/0/frontObj
        press PubPanel/grid/view/rows/0/behindObj/quickBtn
        slow
        quick PubPanel/grid/view/rows/0/behindObj/quickBtn
        quick PubPanel/grid/view/rows/0/behindObj/giveUpBtn
        answer ConfirmDlgTwo/frame/confirmBtn
        wait 10
        """)]
    [InlineData("an errand is bought when the board has filled up while the question stood open", """
        press MainMenuPanel/pubBtn
        press PubPanel/grid/view/rows/3/frontObj
        press PubPanel/grid/view/rows/3/behindObj/quickBtn
        press PubPanel/grid/view/rows/3/behindObj/quickBtn
        press PubPanel/grid/view/rows/0/frontObj
        press PubPanel/grid/view/rows/0/behindObj/giveUpBtn
        press ConfirmDlgTwo/frame/confirmBtn
        press PubPanel/Tip/purchase/refreshB
        console wait 30980
        press CostConfirmDlg/frame/buttons/confirmBtn
        """)]
    [InlineData("a question of yesterday still offers a fight", """
        open 14
        press ArenaPanel/enemies/3/challengeBtn
        press TeamEmbattlePanel/saveEmbattleBtn
        watch
        escape
        press ArenaPanel/Tip/addCountBtn
        console wait 81811
        press ArenaPanel/Tip/addCountBtn
        """)]
    [InlineData("a screen was drawn before its answer had been read, and the dialog that would have drawn it again is closed", """
        press MainMenuPanel/bottom/suzerainBtn
        press MainHeroPanel/Window/skillGrid/view/rows/0/Well/118
        quick MainHeroTalentTips/DialogFrame/sheet/upLevelBtn
        press MainHeroTalentTips/DialogFrame/close
        recount
        """)]
    [InlineData("the arena asks twice for other lords, and the one who is chosen meanwhile may no longer be fought", """
        open 14
        press ArenaPanel/enemies/2/challengeBtn
        press TeamEmbattlePanel/saveEmbattleBtn
        watch
        console wait 44862
        quick PvpBattleResultPanel/buttons/closeBtn
        quick ArenaPanel/enemies/2/challengeBtn
        answer TeamEmbattlePanel/saveEmbattleBtn
        """)]
    [InlineData("a battle's resets are those of before the player became a member", """
        press MainMenuPanel/signpost
        press StoryMapPanel/front/Tip/tabs/0
        press StoryMapPanel/pageCtrl/view/chapter_4/levels/4_1/stone
        press StoryWaveChoosePanel/Window/allSweepBtn
        press MaskLayer(Clone)/Veil
        press StoryWaveChoosePanel/WndPanel/bar/10000/more
        press ShopPanel/tabs/cards
        press ShopPanel/monthCtrl/month/buyBtn
        press ConfirmDlgTwo/frame/confirmBtn
        recount
        """)]
    [InlineData("a leader is fought while a sweep, agreed to in a question, uses his last fights up", """
        console pass 1 8 2
        press MainMenuPanel/signpost
        press StoryMapPanel/front/Tip/tabs/1
        press StoryMapPanel/front/bossCtrl/plate
        press ElitesStoryPanel/frame/sweepBtn
        press SweepPanel/DialogFrame/Object/maxBtn
        slow
        quick SweepPanel/DialogFrame/confirmBtn
        wait 1
        quick ElitesStoryPanel/frame/fightBtn
        answer
        wait 10
        """)]
    [InlineData("the tower is begun anew twice", """
        console tower 20
        open 27
        escape
        slow
        quick MagicTowerPanel/resetBtn
        wait 1
        quick MagicTowerPanel/resetBtn
        answer
        wait 10
        """)]
    [InlineData("heroes who are home tell their story twice: their card could still be pressed", """
        open 17
        press PubPanel/grid/view/rows/0/frontObj
        press PubPanel/grid/view/rows/0/behindObj/quickBtn
        press PubPanel/grid/view/rows/0/behindObj/quickBtn
        console wait 80000
        slow
        quick PubPanel/grid/view/rows/0/frontObj/showTaskBtn
        wait 8
        quick PubPanel/grid/view/rows/0/frontObj/showTaskBtn
        answer PubPanel/bg
        wait 10
        """)]
    [InlineData("an errand is bought for the nail of one that is due and on its way", """
        open 17
        press PubPanel/grid/view/rows/3/frontObj
        press PubPanel/grid/view/rows/3/behindObj/giveUpBtn
        press ConfirmDlgTwo/frame/confirmBtn
        press PubPanel/Tip/purchase/refreshB
        console wait 14385
        slow
        wait 200
        quick CostConfirmDlg/frame/buttons/confirmBtn
        wait 5
        answer PubPanel/bg
        wait 10
        """)]
    [InlineData("a line that broke takes minutes from the first day's gifts, which the client goes on counting", """
        console wait 240
        console wait 50
        hang-up
        wait 100
        open 139
        press WelfareBasePanel/tabs/scroller/1
        press WelfareBasePanel/contentPos/OpenServerOnlineObj(Clone)/Window/ItemGrid/view/rows/0/gift
        """)]
    [InlineData("whoever has to be quiet for a while is still let write across the sky", """
        console mute 300
        press MainMenuPanel/bottom/msgDMBtn
        type MsgDMPanel/DialogFrame/input Nell
        press MsgDMPanel/DialogFrame/sendBtn
        """)]
    [InlineData("friends are asked for when there is no room for another", """
        console friend 0
        open 28
        press FriendWnd/Tip/pages/add
        press FriendWnd/endList/view/rows/0/lookForFriendBtns/addBtn
        """)]
    [InlineData("a team's captain begins an arena fight that he doesn't have any more", """
        console team tired
        press MyTeamPanel/captainBtns/battleBtn
        """)]
    [InlineData("a team of the page that has just been left is asked whether one may fight what the next page is for", """
        console team tired
        home
        open 53
        press TeamArenaPanel/three/card
        press TeamArenaPanel/roomBtns/teamListBtn
        slow
        quick TeamListPanel/DialogFrame/pageGrid/2
        quick TeamListPanel/DialogFrame/endLessTeams/view/rows/0/joinBtn
        answer
        wait 5
        """)]
    [InlineData("whoever has just come as far as the team chapters finds no team that takes him", """
        console level 32
        open 45
        press TeamChapterPanel/teamListBtn
        press TeamListPanel/DialogFrame/fastJoinBtn
        press MyTeamPanel/memberBtns/readyBtn
        """)]
    [InlineData("respects are brought twice to one overlord, on his own page and on the list", """
        console summit 9
        console summit 4
        console summit 9
        home
        open 59
        press PeakGamePanel/overlord/figure
        press GloriousTipPanel/allOverLoad
        press overloadpanel/DialogFrame/grid/view/rows/0/lineUpBtn
        slow
        quick GloriousTipPanel/infoPanel/Window/worShip
        quick GloriousTipPanel/allOverLoad
        answer overloadpanel/DialogFrame/grid/view/rows/0/worShip
        """)]
    public void StaysMended(string what, string script)
    {
        // The first entry is whom he plays, not a step, so the scripts above leave it out and all
        // of them start alike. Find.Try gives it to the Walk and begins with index 1: the first
        // case has four lines, which makes five entries, and after index 4 a null ends the play.
        // The split is at \n alone, so with CRLF line ends in this source each line but the last
        // would reach the Walk with a \r. Find.Read plays saved scripts without isStrict, so the
        // same script can be played under a different setting there.
        var find = Find.Try(["grown 1", .. script.Split('\n')], isStrict: true);
        // Assert.True is used for the sake of its message: a Find prints the complaint as remarks,
        // followed by the steps that were done, each with the screen on top at the time. A step is
        // noted before it is carried out, so the last line is the one that led to the complaint.
        // Steps for which Walk.Do returns false are taken out of that list again and the play goes
        // on, so the printed script can be shorter than the one above.
        Assert.True(find == null, $"Again, {what}: {find}");
    }
}
