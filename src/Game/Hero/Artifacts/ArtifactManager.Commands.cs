/*
 * Sends the player's commands about artifacts to the server. Nothing is changed here: the pushes
 * alter the records, and the callback then gets the same artifact object that was passed in, with
 * its new values. Most commands go through Send, which names the artifact by its uuid and adds the
 * extra fields; those that need another key, the reply itself or no callback build their own
 * command.
 */
namespace Sixways.Game.Hero;

/// <summary>A command has changed an artifact. A method of a component is not called when that component is gone.</summary>
public delegate void ArtifactChanged(ArtifactInfo artifact);

// What the player does with artifacts. The reply's pushes have changed the records by the time of the callback.
public sealed partial class ArtifactManager
{
    public void PutOn(ArtifactInfo artifact, int heroId, ArtifactChanged done) =>
        Send(NetProtocol.ON_ARTIFACT_UP, artifact, done, ("heroId", heroId));

    /// <summary>
    /// The hero is named, not the artifact, so it has to be worn: on an idle one heroId is 0. No
    /// callback is given, so screens learn of the change through the push.
    /// </summary>
    public void TakeOff(ArtifactInfo artifact) =>
        new SocketIOCommand(NetProtocol.ON_ARTIFACT_DOWN) { ["heroId"] = artifact.heroId }.Send();

    /// <param name="amuletId">0 for none.</param>
    public void Strengthen(ArtifactInfo artifact, bool usesCharms, int amuletId, ArtifactChanged done) =>
        Send(NetProtocol.ON_ARTIFACT_STRENGTH, artifact, done, ("luckyNum", usesCharms ? 1 : 0), ("amuletId", amuletId));

    public void BuyPoints() => new SocketIOCommand(NetProtocol.ON_ARTIFACT_BUY_POINT).Send();

    public void DrawTalents(ArtifactInfo artifact, ArtifactChanged done) => Send(NetProtocol.ON_ARTIFACT_CHANGE, artifact, done);

    /// <summary>
    /// Settles what DrawTalents brought: 1 takes the new talents, 0 turns them down.
    /// </summary>
    public void ChooseTalents(ArtifactInfo artifact, bool keepsNew, ArtifactChanged done) =>
        Send(NetProtocol.ON_ARTIFACT_CHANGE_SAVE, artifact, done, ("save", keepsNew ? 1 : 0));

    public void Refine(ArtifactInfo artifact, ArtifactChanged done) => Send(NetProtocol.ON_ARTIFACT_QUALITY_CHANGE, artifact, done);

    /// <summary>
    /// This command expects the uuid under "artifactId", where Send would write "uuid".
    /// </summary>
    public void RaiseStar(ArtifactInfo artifact, ArtifactChanged done) =>
        new SocketIOCommand(done.Target as Component, NetProtocol.ON_ARTIFACT_STAR, _ => done(artifact))
        {
            ["artifactId"] = artifact.uuId
        }.Send();

    /// <param name="done">Is told whether it succeeded.</param>
    public void BreakThrough(ArtifactInfo artifact, IEnumerable<ArtifactInfo> given, Action<bool> done) =>
        new SocketIOCommand(done.Target as Component, NetProtocol.ON_ARTIFACT_BREACH, reply => done(Succeeded(reply)))
        {
            ["uuid"] = artifact.uuId,
            ["donate"] = UuidsOf(given),
        }.Send();

    public void Fuse(ArtifactInfo artifact, IEnumerable<ArtifactInfo> given, ArtifactChanged done) =>
        Send(NetProtocol.ON_ARTIFACT_SYNTHESIS, artifact, done, ("donate", UuidsOf(given)));

    public void Decompose(IEnumerable<ItemBase> artifacts, Action done) =>
        new SocketIOCommand(done.Target as Component, NetProtocol.ON_ARTIFACT_DECOMPOSE, _ => done())
        {
            ["ids"] = UuidsOf(artifacts)
        }.Send();

    /// <summary>
    /// It takes the base type so that bag items and artifacts both fit; GetUuid gives the right
    /// value for each.
    /// </summary>
    private static JsonValue UuidsOf(IEnumerable<ItemBase> artifacts) =>
        JsonValue.Array(artifacts.Select(artifact => (JsonValue)artifact.GetUuid()));

    /// <summary>
    /// A reply can arrive and still mean failure: only a result of 1 is a success.
    /// </summary>
    private static bool Succeeded(JsonValue reply) =>
        GameUtil.GetServerJsonToData(reply, NetCall.ON_ARTIFACT_BREACH).GetInt("result") == 1;

    private static void Send(
        int code, ArtifactInfo artifact, ArtifactChanged done, params ReadOnlySpan<(string Name, JsonValue Value)> fields)
    {
        // The owner of the command is the object whose method is the callback. Pass a component's
        // method directly: for a static method, or a lambda that captures local variables, the
        // target is no component and the command has no owner.
        var command = new SocketIOCommand(done.Target as Component, code, _ => done(artifact)) { ["uuid"] = artifact.uuId };
        foreach (var (name, value) in fields)
            command[name] = value;
        command.Send();
    }
}
