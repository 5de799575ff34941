using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>Runs coroutines for classes that aren't components, and coroutines that must outlive their screen.</summary>
public interface ICoroutineService
{
    Routine StartCoroutine(IEnumerator routine);
    void StopCoroutine(Routine? coroutine);
    void StopCoroutine(IEnumerator routine);
    void StopAllCoroutines();
}
