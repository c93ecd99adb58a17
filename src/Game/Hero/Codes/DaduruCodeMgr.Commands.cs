namespace Sixways.Game.Hero;

// What the player does with codes. The record has changed by the time of the callback.
public sealed partial class DaduruCodeMgr
{
    public void LearnRule(int codeId, int ruleId, Action done) =>
        Send(NetProtocol.ON_ACTIVE_OR_UPGRADE_CODE_ATTR, codeId, done, ("attrId", ruleId));

    public void LearnSkill(int codeId, int skillId, Action done) =>
        Send(NetProtocol.ON_ACTIVE_OR_UPGRADE_CODE_SKILL, codeId, done, ("skillId", skillId));

    public void ResetSkill(int codeId, int skillId, Action done) =>
        Send(NetProtocol.ON_DADURU_CODE_RESET_SKILL, codeId, done, ("skillId", skillId));

    public void ResetCode(int codeId, Action done) => Send(NetProtocol.ON_DADURU_CODE_RESET, codeId, done);

    private static void Send(int code, int codeId, Action done, params ReadOnlySpan<(string Name, int Value)> fields)
    {
        var command = new SocketIOCommand(done.Target as Component, code, Answer) { ["daduruCodeId"] = codeId };
        foreach (var (name, value) in fields)
            command[name] = value;
        command.Send();

        void Answer(JsonValue reply)
        {
            // The next star is dearer: a double click pays for one.
            Pointer.EndClick();
            GameServerLogin.KeepForDevelopers("codeJson", reply);
            done();
        }
    }
}
